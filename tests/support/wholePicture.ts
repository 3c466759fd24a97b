// What a user would see: a page's picture holds neither the view of the video site nor the window
// with subtitles that lie over it.
import { PNG } from 'pngjs';
import type { RunningApp } from './launchApp';

interface Box {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

/** Lays `above` over the picture, with its see-through parts. */
function lay(picture: PNG, above: PNG, { x, y, width, height }: Box) {
  const rows = Math.min(above.height, Math.round(height), picture.height - Math.round(y));
  const columns = Math.min(above.width, Math.round(width), picture.width - Math.round(x));
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      const from = (row * above.width + column) * 4;
      const to = ((row + Math.round(y)) * picture.width + column + Math.round(x)) * 4;
      const share = (above.data[from + 3] ?? 0) / 255;
      for (let part = 0; part < 3; part++) {
        const [over, under] = [above.data[from + part] ?? 0, picture.data[to + part] ?? 0];
        picture.data[to + part] = Math.round(over * share + under * (1 - share));
      }
    }
  }
}

/** The last thing that the host asked for. */
async function lastWish<Value>(app: RunningApp, call: string): Promise<Value | undefined> {
  const calls = await app.control('calls');
  return calls.findLast((each) => each.call === call)?.args[0] as Value | undefined;
}

/** Where the view lies over the application's page; null while it is hidden. */
export async function placeOfView(app: RunningApp): Promise<Box | null> {
  const isVisible = await lastWish<boolean>(app, 'view.setVisible');
  return (isVisible && (await lastWish<Box>(app, 'view.setBounds'))) || null;
}

/** The application window with everything that the host lays over its page, as a PNG. */
export async function takeWholePicture(app: RunningApp): Promise<PNG> {
  const page = await app.page('app');
  const picture = PNG.sync.read(await page.screenshot());
  const view = await placeOfView(app);
  if (view) lay(picture, PNG.sync.read(await (await app.page('view')).screenshot()), view);
  const isCaptionShown = await lastWish<boolean>(app, 'window(tessaline-stage).setVisible');
  const caption = isCaptionShown && (await lastWish<Box>(app, 'window(tessaline-stage).setBounds'));
  if (caption) {
    const above = await (await app.page('tessaline-stage')).screenshot({ omitBackground: true });
    // It has its place on the screen, and a window without a display stands in its corner.
    lay(picture, PNG.sync.read(above), caption);
  }
  return picture;
}
