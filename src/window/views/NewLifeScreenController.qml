StartScreenController {}
