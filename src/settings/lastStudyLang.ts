import { storageItem } from '../storage/storageItem';
import { isStudyLang, type StudyLang } from './languagesToStudy';
import { loadSettings } from './settingsStore';

/** It belongs to the machine: the settings go with the account. */
const item = storageItem<unknown>('local:lastStudyLang', { fallback: null });

/** Before the data of whoever signs out is put away. */
export async function keepLastStudyLang(): Promise<void> {
  await item.setValue((await loadSettings()).studyLang);
}

/** What was studied here before somebody signed out. */
export async function readLastStudyLang(): Promise<StudyLang | null> {
  const lang = await item.getValue();
  return isStudyLang(lang) ? lang : null;
}
