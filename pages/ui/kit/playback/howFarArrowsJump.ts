/** How far one press of an arrow key goes in what is played. */
export const ARROW_JUMP_SECONDS = 5;
