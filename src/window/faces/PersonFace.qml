import QtQuick
import Life.Faces
import Life.Theme

// The face that a view's part shows: PersonFace { part: view.part("face") }
Face {
    required property var part

    look: part ? part.look : ""
    mood: part ? part.mood : ""
    age: part ? part.age : 25
    female: part ? part.female : true
    race: part ? part.race : 0
    inPrison: part ? part.inPrison : false
    live: part ? part.live : false
    calm: Theme.motion.reduced
}
