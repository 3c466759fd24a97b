/*
 * Combines the learner's settings with what the study language can offer into one description of
 * how to draw lines. A setting the language has no use for is switched off or set to a neutral
 * scale of 1, and being signed out or typing changes which areas are shown or kept free.
 */
import { isOverlayLayout, type Settings } from '../../../../src/settings/allDefaults';
import type { LangPack } from '../../../../src/settings/languagesToStudy';
import { familyOf } from '../../../../src/settings/languagesToTranslateInto';
import { categoryColors, currentRules } from '../../../../src/text/rules';
import type { StudyDisplay } from '../../stores/study';

/** How lines are drawn, after the settings and what the study language offers. */
export function displayOf(
  settings: Settings,
  { id, caps }: LangPack,
  { isSignedIn, isTyping }: { readonly isSignedIn: boolean; readonly isTyping: boolean },
): Omit<StudyDisplay, 'idle'> {
  const { furigana, kanji, katakanaEnglish, showSecondary, karaoke, karaokeMode } = settings;
  const hasReadings = caps.furigana;
  // Feeds `sense` below: false without karaoke, and 'word' only for a foreign language in word
  // mode; the other cases give true.
  const isOwnLanguage = familyOf(id) === familyOf(settings.nativeLang);
  return {
    settings,
    subtitleArea: isOverlayLayout(settings) || settings.subtitleArea || !isSignedIn,
    reserve: {
      twoRows: isTyping || (hasReadings && kanji && (furigana || katakanaEnglish)),
      secondary: showSecondary || (!isSignedIn && !isTyping),
    },
    sentence: {
      furigana: hasReadings && furigana,
      kanji: hasReadings && kanji,
      colloquial: caps.rules && settings.colloquial,
      kanaScale: hasReadings ? settings.kanaScale : 1,
      bottomScale: hasReadings ? settings.bottomScale : 1,
      sense: karaoke && (isOwnLanguage || karaokeMode !== 'word' || 'word'),
    },
    colors: categoryColors(currentRules()),
  };
}
