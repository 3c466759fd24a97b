/*
 * Shows the line being explained, with a replay button, its marked text, a translation that can be
 * unfolded and a message on the state of the analysis. Everything but the fold of the translation
 * comes in through props. Without a line the replay button is off and a hint on how to use the
 * page takes the place of the text.
 */
import { useState } from 'react';
import { MT_LABEL } from '../../../../../src/i18n';
import { keysOf } from '../../../../../src/keys/appKeys';
import { UNFOLDED_AT_FIRST } from '../../../../../src/settings/allDefaults';
import { Button, IconButton, useUiLang } from '../../../kit';
import type { ExplainLine } from '../../../stores/study';
import { LineTime } from '../LineTime';
import { Section } from '../Section';
import styles from './CurrentLine.module.css';
import { MarkedText } from './MarkedText';

interface CurrentLineProps {
  readonly line: ExplainLine | null;
  readonly onReplay: () => void;
}

/**
 * Has a text for each state a line can be in. Null for ready leaves out the message; in the other
 * states it stands below the line, which is shown all the same.
 */
const STATE_TEXTS = {
  loading: '规则或分词加载中…',
  failed: '分词或规则分析失败，这一句只显示原文。',
  ready: null,
} as const;
const NO_LINE = `播放带日文字幕的视频，这里会跟着显示当前句里的口语表达和说话风格。按 ${keysOf('explain')} 可打开 / 关闭这一页，底部的「列表」开关可收起整个列表。`;

/** The line that is explained, with its expressions marked and numbered. */
export function CurrentLine({ line, onReplay }: CurrentLineProps) {
  // Starts from the default setting and is kept while the component stays mounted. ExplainTab
  // gives it a key made from the line, so another line begins with the default again.
  const [isTranslated, setIsTranslated] = useState(UNFOLDED_AT_FIRST.translationOfExplainedLine);
  const translation = line?.translation;
  const state = line ? STATE_TEXTS[line.state] : NO_LINE;
  return (
    <Section
      title="当前句"
      beside={
        <>
          {line && <LineTime ms={line.begin} />}
          <IconButton
            size="small"
            iconSize={14}
            icon="replay"
            label="重播这句"
            title="跳回这句开头再听一遍"
            isOff={!line}
            onClick={onReplay}
          />
        </>
      }
      tools={
        translation && (
          <Button
            kind="link"
            aria-expanded={isTranslated}
            title={isTranslated ? '收起这句的译文' : '看这句的译文'}
            onClick={() => setIsTranslated(!isTranslated)}
          >
            译文
          </Button>
        )
      }
    >
      {line && (
        <p data-no-i18n="" className={styles.line}>
          <MarkedText text={line.text} hits={line.hits} isAnnotated />
        </p>
      )}
      {translation && isTranslated && <Translation translation={translation} />}
      {state && <p className={styles.state}>{state}</p>}
    </Section>
  );
}

/**
 * Puts a label in the language of the interface before a machine translation, with the source in
 * its tooltip if one is given. The text carries its own lang and dir="auto", since it may be in
 * another language and run in another direction than the interface.
 */
function Translation({
  translation: { text, lang, mt, source },
}: {
  readonly translation: NonNullable<ExplainLine['translation']>;
}) {
  const uiLang = useUiLang();
  return (
    <p className={styles.translation}>
      {mt && (
        <span title={source && `由 ${source} 机翻`} className={styles.machine}>
          <span data-no-i18n="">{MT_LABEL[uiLang]}</span>
        </span>
      )}
      <span lang={lang} dir="auto" data-i18n-content="">
        {text}
      </span>
    </p>
  );
}
