// The application menu. Nearly everything in it is a command that the application page carries out.
export { installMenu, menuColor, setMenuEnabled } from './appMenu';
export { menu } from './menuFamily';
