/*
 * Checks the choice of a voice and the rows that the settings build from it. The Japanese voices
 * are ranked first, the automatic choice is taken from that ranking, and the labels then name the
 * result.
 */
import { expect, test } from 'vitest';
import {
  DEFAULT_CLOUD_VOICE,
  type PlatformVoice,
  pickJapaneseVoice,
  pickSpeechVoice,
  rankJapaneseVoices,
} from './voiceAndSpeed';
import { voiceChoices, voiceOptions } from './voicesInSettings';

const voice = (name: string, lang = 'ja-JP', localService = true): PlatformVoice => ({
  name,
  lang,
  localService,
});
const NANAMI = voice('Microsoft Nanami Online (Natural) - Japanese (Japan)', 'ja-JP', false);
const ONLINE = voice('Some 日本語', 'JA_jp', false);
/**
 * "jav" is another language and must drop out, while "JA_jp" counts as Japanese despite its case
 * and underscore.
 */
const VOICES = [
  voice('Jav', 'jav'),
  ONLINE,
  voice('Unknown'),
  voice('Kyoko', 'ja'),
  NANAMI,
  voice('Alex', 'en-US'),
];

test('takes the voice that was chosen, else the best one', () => {
  // The online natural voice leads, then the local ones with the known name before the unknown,
  // then other network voices.
  expect(rankJapaneseVoices(VOICES).map(({ name }) => name)).toEqual([
    NANAMI.name,
    'Kyoko',
    'Unknown',
    ONLINE.name,
  ]);
  const picked = (voices: PlatformVoice[], name?: string) => pickJapaneseVoice(voices, name)?.name;
  expect(picked(VOICES, 'Unknown')).toBe('Unknown');
  expect(picked(VOICES, 'Gone')).toBe(NANAMI.name);
  // A network voice that isn't a natural one is ranked, but it is never the automatic choice.
  expect(picked([ONLINE])).toBeUndefined();
});

test('offers the voices with what to know about them', () => {
  const labels = (voices: PlatformVoice[], signedIn: boolean, current: string) =>
    voiceOptions(voiceChoices(voices, signedIn), current).map(({ label }) => label);

  // Signed out, the automatic row names the best system voice instead of the cloud's. "Gone" is in
  // no list and gets a last row of its own.
  expect(labels([NANAMI, ONLINE], false, 'Gone')).toEqual([
    '自动 · Microsoft Nanami（Edge 自带，联网）',
    '云端 · Tessaline（AI 合成）（登录后可用）',
    'Microsoft Nanami（Edge 自带，联网）',
    'Some 日本語（联网，整句读）',
    'Gone（这台电脑上没有，用自动）',
  ]);
  expect(labels([], false, '')[0]).toBe('自动（没有可用的日语声音）');
  // The current value is already the cloud's row, so no row for a missing voice is added.
  expect(voiceOptions(voiceChoices([], true), DEFAULT_CLOUD_VOICE)).toEqual([
    { value: '', label: '自动 · 读单词用云端 Tessaline' },
    { value: DEFAULT_CLOUD_VOICE, label: '云端 · Tessaline（AI 合成）' },
  ]);
});

const BY_LANGUAGE = ['en-GB', 'en_US', 'cmn', 'pt'].map((lang) => ({
  lang,
  name: lang,
  localService: true,
}));

test.each([
  ['en-US', 'en_US'],
  ['en-AU', 'en-GB'],
  ['zh-CN', 'cmn'],
  ['pt-BR', 'pt'],
  ['p', undefined],
  ['ja-JP', undefined],
])('for %s it takes the voice %s', (locale, lang) => {
  expect(pickSpeechVoice(BY_LANGUAGE, locale)?.lang).toBe(lang);
});
