/** The number of a line as learners know it: 007. `index` counts from 0. */
export const numberOfLine = (index: number, digits: 2 | 3 = 3): string =>
  String(index + 1).padStart(digits, '0');
