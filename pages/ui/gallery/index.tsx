// Every interface piece in every state: `npm run gallery`. Builds for users leave this page out.
// The address chooses what it shows: ?theme=dark&ui=en
import { createRoot } from 'react-dom/client';
import { isUiLang } from '../../../src/i18n';
import { initUiLang } from '../../../src/i18n/dom';
import { installMemoryStorage } from '../../../src/platform/browser/memoryStorage';
import { Gallery } from './Gallery';

const wanted = new URLSearchParams(location.search);
const uiLang = wanted.get('ui');

installMemoryStorage();
document.documentElement.classList.add(wanted.get('theme') === 'dark' ? 'dark' : 'light');
initUiLang({
  loadSettings: async () => ({ uiLang: isUiLang(uiLang) ? uiLang : 'zh-Hans' }),
  watchSettings: () => () => undefined,
});

const container = document.getElementById('root');
if (container) createRoot(container).render(<Gallery />);
