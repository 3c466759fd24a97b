/** How far one press of an arrow key goes in what is played. */
export const ARROW_JUMP_SECONDS = 5;

/** The same for the keys that go from line to line, while lines are still written down. */
export const JUMP_WITHOUT_LINES_SECONDS = 15;
