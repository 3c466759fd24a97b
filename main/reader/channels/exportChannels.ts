/*
 * Answers the requests that take something out of the app: subscriptions as OPML, data as JSON,
 * and a picture or text through a file, the clipboard or the share menu. The requests that save a
 * file ask for a target first and build the content only once there is one, so a cancelled dialog
 * ends early with null or false. Pictures arrive as PNG data URLs, which `isPng` checks before
 * `bytesOf` cuts off the prefix and decodes the rest.
 */
import { writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type BaseWindow, ClipboardItem, clipboard, ShareMenu } from 'electron';
import { reader as channels } from '../../../src/bridge/channels/reader';
import { isRecord, isText } from '../../../src/outsideData/checks';
import type { Answer } from '../../bridge/hostChannels';
import { pickTarget, saveTo } from '../../files/fileDialogs';
import type { ReaderStore } from '../../readerStore';
import { mt } from '../../uiLang';
import type { ReaderService } from '../subscriptions';
import { libraryData } from './exportedData';

const PNG_START = 'data:image/png;base64,';
const PICTURE_NAME = 'Tessaline.png';

const isPng = (value: unknown): value is string =>
  typeof value === 'string' && value.startsWith(PNG_START);
const bytesOf = (image: string) => Buffer.from(image.slice(PNG_START.length), 'base64');

export function answerExports(
  answer: Answer,
  deps: {
    readonly store: Pick<ReaderStore, 'sources' | 'allItems'>;
    readonly service: Pick<ReaderService, 'exportOpml'>;
    /**
     * Asked anew at each use, since the window may be gone or replaced between requests.
     */
    readonly window: () => BaseWindow | null;
    readonly platform: NodeJS.Platform;
  },
): void {
  const { store, service, window, platform } = deps;
  const askWhere = (defaultPath: string, name: string, extension: string) =>
    pickTarget(window(), { defaultPath, filters: [{ name, extensions: [extension] }] });

  answer(channels.exportOpml, [], async () => {
    const target = await askWhere(mt('Tessaline 订阅.opml'), 'OPML', 'opml');
    if (target === null) return null;
    const { xml, count } = service.exportOpml();
    await saveTo(target, xml);
    return count;
  });
  answer(channels.exportData, [isText], async (pageData) => {
    const target = await askWhere(mt('Tessaline-数据.json'), 'JSON', 'json');
    if (target === null) return false;
    const page: unknown = JSON.parse(pageData);
    // Later fields win: `subscriptions` and `progress` come from the store whatever the page sends
    // under those names. A page value that is no record adds nothing, as spreading false gives no
    // fields.
    const data = {
      exportedAt: new Date().toISOString(),
      ...(isRecord(page) && page),
      ...(await libraryData(store)),
    };
    await saveTo(target, JSON.stringify(data, null, 2));
    return true;
  });

  answer(channels.saveImage, [isPng], async (image) => {
    const target = await askWhere(PICTURE_NAME, 'PNG', 'png');
    if (target === null) return false;
    await saveTo(target, bytesOf(image));
    return true;
  });
  answer(channels.copyImage, [isPng], async (image) => {
    const picture = new Blob([bytesOf(image)], { type: 'image/png' });
    await clipboard.write([new ClipboardItem({ 'image/png': picture })]);
  });
  answer(channels.copyText, [isText], (text) => clipboard.writeText(text));
  answer(channels.shareImage, [isPng], async (image) => {
    const parent = window();
    if (platform !== 'darwin' || !parent) return;
    const file = join(tmpdir(), PICTURE_NAME);
    // The share menu takes paths and not bytes, so the file must be complete before the menu
    // opens. The fixed name lets each share overwrite the one before.
    await writeFile(file, bytesOf(image));
    new ShareMenu({ filePaths: [file] }).popup({ window: parent });
  });
}
