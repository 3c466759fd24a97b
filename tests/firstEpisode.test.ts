import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { onTestFinished, test } from 'vitest';
import { createSidecars } from '../fixtures/sidecars';
import { speak } from '../fixtures/speech';
import { createWorld, mp3, text, xml } from '../fixtures/world';
import { cuesToSrt } from '../src/core/subtitles';
import { startLocalServices, writeDeployment } from '../tools/localServices';
import { launchApp } from './support/launchApp';

const FEED = 'https://show.example/feed.xml';
const feed = `<rss version="2.0" xmlns:podcast="https://podcastindex.org/namespace/1.0"><channel>
  <title>港の声</title><language>ja</language><item><guid>1</guid><title>船の話</title>
  <podcast:transcript url="https://show.example/1.srt" type="application/x-subrip"/>
  <enclosure url="https://show.example/1.mp3" type="audio/mpeg"/></item></channel></rss>`;

test('a pasted address leads to the first studied line in four actions', async () => {
  // Whichever of them is heard by the time that the page shows it.
  const lines = ['昨日は船に乗りました。', '船はとても静かでした。'];
  const speech = await speak({ language: 'ja', lines });
  // The times come from the speech itself, so a line is shown while it is really being heard.
  const transcript = cuesToSrt(
    speech.lines.map(({ text, startMs, endMs }, index) => {
      return { index, begin: startMs, end: endMs, text, ruby: [] };
    }),
  );
  const folder = mkdtempSync(join(tmpdir(), 'tessaline-episode-'));
  const sidecars = createSidecars(join(folder, 'programs'));
  const services = await startLocalServices();
  const world = await createWorld({
    sites: {
      'show.example': ({ path }) => {
        // Whatever is neither the feed nor the transcript gets the sound, which here is /1.mp3.
        if (path === '/feed.xml') return xml(feed);
        return path === '/1.srt' ? text(transcript) : mp3(speech.mp3);
      },
    },
  });
  const app = await launchApp({
    userData: join(folder, 'data'),
    env: {
      ...world.env,
      ...sidecars.env,
      TESSALINE_START: '',
      TESSALINE_DEV_SKIP_LOGIN: '1',
      TESSALINE_DEPLOYMENT: writeDeployment(folder, 'servers', services.deployment),
      TESSALINE_CHROMIUM_FLAGS: '--mute-audio --accept-lang=zh-CN',
    },
  });
  // The application goes first, as it still uses the servers and the files in the folder.
  onTestFinished(async () => {
    await app.close();
    await world.close();
    await services.close();
    rmSync(folder, { recursive: true, force: true, maxRetries: 20 });
  });

  const page = await app.page('app');
  const search = page.getByRole('textbox').first();
  // The four actions are counted from here: fill in the address, Enter, subscribe, play. One more
  // click on the way to the line would break what the test promises.
  await search.fill(FEED);
  await search.press('Enter');
  await page.getByRole('button', { name: '订阅 港の声' }).click();
  await page.getByRole('button', { name: '播放最新一集' }).click();
  // The word 船 is in both lines, so the button appears whichever of them is current.
  await page.getByRole('button', { name: '查词：船' }).waitFor();
});
