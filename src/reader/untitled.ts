/** What items and shows without a title are called. The only title in the interface's language. */
export const UNTITLED = '（无标题）';
