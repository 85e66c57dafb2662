// Test files follow each other in one origin: none may find what another has stored.
localStorage.clear();
sessionStorage.clear();
