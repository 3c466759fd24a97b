// Every interface piece in every state: `npm run gallery`. Builds for users leave this page out.
// The address chooses what it shows: ?theme=dark&ui=en, and ?page=study&lang=ja for a study,
// ?page=listening for players and queue, ?page=transcription for missing subtitles,
// ?page=video&state=ready for a video of the video site, ?page=captions for the line over other
// applications.
import { createRoot } from 'react-dom/client';
import { installMemoryStorage } from '../../../src/browser/memoryStorage';
import { isUiLang } from '../../../src/i18n';
import { initUiLang } from '../../../src/i18n/dom';
import { Gallery } from './Gallery';
import { ListeningSample } from './listening/ListeningSample';
import { CaptionThemes } from './study/CaptionThemes';
import { StudySample } from './study/StudySample';
import { createSampleService } from './study/sampleService';
import { TranscriptionSample } from './transcription/TranscriptionSample';
import { VideoSample } from './video/VideoSample';

const wanted = new URLSearchParams(location.search);
const uiLang = wanted.get('ui');

const storage = installMemoryStorage();
Object.assign(globalThis, {
  browser: { storage, runtime: createSampleService(wanted.get('ai')) },
});
document.documentElement.classList.add(wanted.get('theme') === 'dark' ? 'dark' : 'light');
initUiLang({
  loadSettings: async () => ({ uiLang: isUiLang(uiLang) ? uiLang : 'zh-Hans' }),
  watchSettings: () => () => undefined,
});

const container = document.getElementById('root');

function pageOf(name: string | null) {
  if (name === 'listening') {
    return (
      <ListeningSample state={wanted.get('state') ?? 'playing'} hasQueue={wanted.has('queue')} />
    );
  }
  if (name === 'video') return <VideoSample state={wanted.get('state') ?? 'ready'} />;
  if (name === 'transcription') return <TranscriptionSample />;
  if (name === 'captions') return <CaptionThemes />;
  if (name !== 'study') return <Gallery />;
  return (
    <StudySample
      lang={wanted.get('lang') ?? 'ja'}
      hasPanel={wanted.has('panel')}
      isArticle={wanted.has('article')}
      isAudio={wanted.has('audio')}
    />
  );
}
if (container) createRoot(container).render(pageOf(wanted.get('page')));
