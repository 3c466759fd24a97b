/*
 * Shows the settings row where the learner picks the voice that reads Japanese aloud. The system's
 * voices, the sign-in state and whether there are accounts at all go into `voiceChoices`, and
 * `voiceOptions` makes the options from the result and the saved `cvVoice`. A pick is saved to
 * that same setting, from which the row takes its value again.
 */
import { useEffect, useState } from 'react';
import { hasAccounts } from '../../../../src/account/secondServer';
import { voiceChoices, voiceOptions } from '../../../../src/speech/voicesInSettings';
import { Select, useObservable } from '../../kit';
import { SettingsRow } from '../rows';
import { useSettings, useSettingsTools } from '../settingsTools';

const HELP = `词卡读单词：登录后用云端声音（AI 合成），单词的读音会发到 Tessaline 的服务器。整段朗读用这台电脑的声音。`;

/** The system tells its voices a moment after the start, and new ones when they are installed. */
function useVoices(): readonly SpeechSynthesisVoice[] {
  const [voices, setVoices] = useState(() => speechSynthesis.getVoices());
  useEffect(() => {
    const read = () => setVoices(speechSynthesis.getVoices());
    // Voices that came between the first render and this effect had no listener yet, so they are
    // read once more.
    read();
    speechSynthesis.addEventListener('voiceschanged', read);
    // It must be the same function that was added, or the listener would outlive the row.
    return () => speechSynthesis.removeEventListener('voiceschanged', read);
  }, []);
  return voices;
}

/** Who reads Japanese aloud. */
export function VoiceRow() {
  const { settings, isSignedIn } = useSettingsTools();
  const { cvVoice } = useSettings();
  const choices = voiceChoices(useVoices(), useObservable(isSignedIn), hasAccounts());
  return (
    <SettingsRow
      icon="speak"
      label="朗读声音"
      mark="cvVoice"
      help={hasAccounts() ? { question: '朗读声音用的是什么', text: HELP } : undefined}
    >
      <Select
        label="朗读声音"
        options={voiceOptions(choices, cvVoice)}
        value={cvVoice}
        onChoose={(voice) => settings.save({ cvVoice: voice })}
      />
    </SettingsRow>
  );
}
