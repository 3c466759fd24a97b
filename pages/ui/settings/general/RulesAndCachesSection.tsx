/*
 * Shows the state of the colloquial rules and a delete button for each cache, with one note
 * beneath them all. Clearing a cache and checking the rules both empty that note first, so it
 * speaks of the latest action. The progress of a check isn't kept here: it comes from the stored
 * rules status.
 */
import { useState } from 'react';
import { speechRequests } from '../../../../src/speech/requests';
import { textRequests } from '../../../../src/text/requests';
import { rulesStatus } from '../../../../src/text/rules';
import { IconButton, useUiLang } from '../../kit';
import { SettingsBlock, SettingsNote, SettingsRow } from '../rows';
import { NOT_CLEARED, RULES_NOT_CHECKED } from '../settingsErrors';
import { useStorageItem } from '../useStorageItem';
import { rulesStatusText } from './rulesStatusText';

/**
 * The requests are held as bare functions and called without their object, so they mustn't depend
 * on `this`.
 */
const CACHES = [
  {
    mark: 'cacheToken',
    label: '分词缓存',
    help: '每集的分词结果缓存在本机；清除后，下次打开一集时重新分词',
    request: textRequests.clearTokenCache,
    done: '已清除分词缓存，下次打开一集时重新分词',
  },
  {
    mark: 'cacheTts',
    label: '朗读缓存',
    help: '读过的单词的声音存在本机；清除后再读要重新联网',
    request: speechRequests.clearCache,
    done: '朗读缓存已清除',
  },
] as const;

/** What the analysis knows and keeps: newer rules, and room on the disk. */
export function RulesAndCachesSection() {
  const [note, setNote] = useState('');
  // One flag for both caches: while one is being cleared, neither delete button can be pressed.
  const [isClearing, setIsClearing] = useState(false);

  async function clear({ label, request, done }: (typeof CACHES)[number]) {
    setIsClearing(true);
    setNote('');
    try {
      await request();
      setNote(done);
    } catch (error) {
      console.warn(`[Tessaline] 清除${label}失败：`, error);
      setNote(NOT_CLEARED);
    } finally {
      // Runs after success and failure alike, or a failed request would leave the buttons off.
      setIsClearing(false);
    }
  }

  return (
    <SettingsBlock>
      <RulesRow onNote={setNote} />
      {CACHES.map((cache) => (
        <SettingsRow
          key={cache.mark}
          icon="data"
          label={cache.label}
          mark={cache.mark}
          help={{ question: `${cache.label}是什么`, text: cache.help }}
        >
          <IconButton
            size="small"
            icon="delete"
            label={`清除${cache.label}`}
            isOff={isClearing}
            onClick={() => void clear(cache)}
          />
        </SettingsRow>
      ))}
      {note && <SettingsNote>{note}</SettingsNote>}
    </SettingsBlock>
  );
}

function RulesRow({ onNote }: { readonly onNote: (note: string) => void }) {
  // The result isn't needed, but `rulesStatusText` reads the language through plain calls, which
  // don't make React draw the row again.
  useUiLang();
  const status = useStorageItem(rulesStatus);
  const { text, title } = rulesStatusText(status, Date.now());

  // Writes a note only on failure, since the row's own text follows the status.
  function check() {
    onNote('');
    textRequests.checkRules({ force: true }).catch((error) => {
      console.warn('[Tessaline] 检查口语规则更新失败：', error);
      onNote(RULES_NOT_CHECKED);
    });
  }

  return (
    <SettingsRow
      icon="update"
      label="口语规则"
      mark="rules"
      help={{ question: '规则怎么更新', text: '定期从服务器更新，只下载不上传。' }}
      value={<span title={title}>{text}</span>}
    >
      <IconButton
        size="small"
        icon="reload"
        label="检查更新"
        isOff={status?.state === 'checking'}
        onClick={check}
      />
    </SettingsRow>
  );
}
