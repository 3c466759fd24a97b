const DENSE = /[\p{sc=Han}\p{sc=Hira}\p{sc=Kana}\p{sc=Hang}]/u;

/** Whether a text is in a script that says as much in fewer characters than letters do. */
export const isDense = (text: string): boolean => DENSE.test(text);
