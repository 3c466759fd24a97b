// Pictures for icons. Nobody draws them here, so only where they come from is kept.
import { existsSync } from 'node:fs';

export class NativeImage {
  readonly #source: string;
  readonly #size: { readonly width: number; readonly height: number } | undefined;

  constructor(source: string, size?: { readonly width: number; readonly height: number }) {
    this.#source = source;
    this.#size = size;
  }

  isEmpty = (): boolean => this.#source === '';
  /**
   * Leaves this picture unchanged; a second resize replaces the first size instead of adding to
   * it.
   */
  resize = (size: { width: number; height: number }): NativeImage =>
    new NativeImage(this.#source, size);
  setTemplateImage = (_isTemplate: boolean): void => {};
  /**
   * Without a size, spreading undefined adds neither width nor height.
   */
  toJSON = () => ({ source: this.#source, ...this.#size });
}

export const nativeImage = {
  createEmpty: (): NativeImage => new NativeImage(''),
  // The file is looked for once, here; a missing one raises no error.
  createFromPath: (path: string): NativeImage => new NativeImage(existsSync(path) ? path : ''),
};
