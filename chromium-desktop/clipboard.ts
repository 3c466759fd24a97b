// The system's clipboard, reached through one of the application's pages.
import { BrowserWindow } from './browserWindow';

type ItemData = string | Blob | Promise<string | Blob>;

export class ClipboardItem {
  readonly #items: Readonly<Record<string, ItemData>>;

  constructor(items: Readonly<Record<string, ItemData>>) {
    this.#items = items;
  }

  get types(): string[] {
    return Object.keys(this.#items);
  }

  /**
   * The await takes plain values and promises alike. A string is wrapped in a blob of the
   * requested type, while a blob is returned as it is and keeps its own type. An empty string
   * counts as data, because only undefined is refused.
   */
  async getType(type: string): Promise<Blob> {
    const data = await this.#items[type];
    if (data === undefined) throw new Error(`The clipboard item has no ${type}`);
    return typeof data === 'string' ? new Blob([data], { type }) : data;
  }
}

async function runInPage(script: string): Promise<unknown> {
  // The focused window comes first, whatever it shows. Failing that, the first one whose page has
  // an address is taken.
  const window =
    BrowserWindow.getFocusedWindow() ??
    BrowserWindow.getAllWindows().find((open) => open.webContents.getURL() !== '');
  if (!window) throw new Error('The clipboard needs an open window');
  // Pages may only use the clipboard while they have the keyboard.
  const { session } = await window.webContents.target;
  // Awaited before the script runs, so that the page already counts as focused even if its window
  // is not in front.
  await session.send('Emulation.setFocusEmulationEnabled', { enabled: true });
  return window.webContents.executeJavaScript(script, true);
}

export const clipboard = {
  // As a JSON string the text is a complete literal, so quotes and line breaks in it can't end the
  // script's string early.
  writeText: async (text: string): Promise<void> =>
    void (await runInPage(`navigator.clipboard.writeText(${JSON.stringify(text)})`)),
  readText: async (): Promise<string> =>
    (await runInPage('navigator.clipboard.readText()')) as string,
  async write(items: readonly ClipboardItem[]): Promise<void> {
    // All items are merged by type into one: an item with text and another with HTML become a
    // single item offering both. If two have the same type, the later one wins.
    const data: Record<string, string> = {};
    for (const item of items) {
      for (const type of item.types) {
        const blob = await item.getType(type);
        // The script is text, so bytes travel as base64 and are turned back into blobs inside the
        // page.
        data[type] = Buffer.from(await blob.arrayBuffer()).toString('base64');
      }
    }
    await runInPage(`navigator.clipboard.write([new ClipboardItem(Object.fromEntries(
      Object.entries(${JSON.stringify(data)}).map(([type, text]) =>
        [type, new Blob([Uint8Array.fromBase64(text)], { type })])))])`);
  },
};
