const NUMBERS = '①②③④⑤⑥⑦⑧⑨⑩⑪⑫⑬⑭⑮⑯⑰⑱⑲⑳';

/** The number of an expression in its line, and of the note on it; the first one is 0. */
export const expressionNumber = (index: number): string => NUMBERS[index] ?? String(index + 1);
