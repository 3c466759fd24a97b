/*
 * Reads the study language from the stored `local` settings, with 'ja' for want of a valid one.
 */
import { isRecord } from '../../src/outsideData/checks';
import { isStudyLang, type StudyLang } from '../../src/settings/langPacks';
import type { KvStore } from '../data/kv';

/** The study language for the host's own work. */
export function studyLangOf(kv: Pick<KvStore, 'get'>): StudyLang {
  const { settings } = kv.get('local', ['settings']);
  // Settings of any other shape count as no choice.
  const chosen = isRecord(settings) ? settings.studyLang : undefined;
  return isStudyLang(chosen) ? chosen : 'ja';
}
