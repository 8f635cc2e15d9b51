Poster {}
