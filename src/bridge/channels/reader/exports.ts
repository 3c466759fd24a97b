import { call } from '../../channel';

/** What leaves the application as a file, a picture or a text. */
export const exports = {
  /** How many subscriptions were written; null when no file was chosen. */
  exportOpml: call<[], number | null>('reader:exportOpml'),
  /** `pageData` is the JSON of what the page adds. False when no file was chosen. */
  exportData: call<[pageData: string], boolean>('reader:exportData'),
  /** Pictures are PNG files as data addresses. */
  saveImage: call<[image: string], boolean>('reader:saveImage'),
  copyImage: call<[image: string]>('reader:copyImage'),
  copyText: call<[text: string]>('reader:copyText'),
  shareImage: call<[image: string]>('reader:shareImage'),
};
