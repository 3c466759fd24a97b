/** An explanation that cannot be had now comes with the connection. */
export const LATER_TEXT = '联网后才能看这条讲解';
