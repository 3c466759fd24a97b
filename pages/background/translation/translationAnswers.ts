/*
 * Passes the page's translation requests on to the service and its configuration, and counts the
 * use of some features on the way. Two answers get more than that: a toggle without an `enabled`
 * in its result opens the setup page, and a failed test of OpenAI may get a hint about regions.
 */
import { effectiveNativeLang } from '../../../src/settings/languagesToTranslateInto';
import { loadSettings } from '../../../src/settings/settingsStore';
import { translationRequests } from '../../../src/translation';
import type { NoteFeature } from '../noteFeature';
import { type Answers, answersTo } from '../routeMessages';
import type { TranslateService } from './translateService';

/** Failures that a region where OpenAI does not serve may explain. */
const MAY_BE_REGION = /（403）|连不上服务|没有响应|请求失败/;

/**
 * Undefined when the settings can't be read; the connection test is then asked for without a pair.
 */
async function readLanguagePair() {
  try {
    const { studyLang, nativeLang } = await loadSettings();
    return { sourceLang: studyLang, lang: effectiveNativeLang(nativeLang, studyLang) };
  } catch {
    return undefined;
  }
}

export function translationAnswers(deps: {
  readonly service: TranslateService;
  readonly noteFeature: NoteFeature;
  /** Opens the page where a provider is set up. */
  readonly openSetup: () => void;
}): Answers {
  const { service, noteFeature, openSetup } = deps;
  const { configuration } = service;

  return answersTo(translationRequests, {
    translate: ({ req }) => service.translate(req),
    translateAll({ req }) {
      noteFeature('translate.batch');
      return service.translateBatch(req);
    },
    async toggle({ on }) {
      // Counted before the outcome is known, so a toggle that only leads to the setup page counts
      // too.
      noteFeature(on ? 'translate.on' : 'translate.off');
      const result = await configuration.toggle(on);
      if ('enabled' in result) return result;
      openSetup();
      return { opened: true };
    },
    configuration: configuration.view,
    configure: ({ patch }) => configuration.save(patch),
    async test() {
      const result = await service.test(await readLanguagePair());
      const { provider } = await configuration.read();
      // A message with "（403）" from OpenAI gets the hint; the same message from another provider
      // stays as it is.
      if (result.ok || provider !== 'openai' || !MAY_BE_REGION.test(result.message)) return result;
      const message = `${result.message}。OpenAI 在中国大陆等地区连不上或拒绝请求，不一定是 Key 的问题：可以改用 DeepSeek，或换回默认翻译`;
      return { ...result, message };
    },
    clearCache: service.clearCache,
  });
}
