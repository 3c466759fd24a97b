import { useState } from 'react';
import { Button, StudyText } from '../../kit';
import { useShowTools } from '../../shows';
import { SummaryModal, useDescriptionTranslation } from '../../subscriptions';
import styles from './Description.module.css';

interface DescriptionProps {
  readonly title: string;
  readonly text: string;
}

/** The first lines of what a show says about itself; the rest is a press away. */
export function Description({ title, text }: DescriptionProps) {
  const { openUrl } = useShowTools();
  const [isWhole, setIsWhole] = useState(false);
  const translation = useDescriptionTranslation(text);
  const { shown, isTranslated, label, flip } = translation;
  return (
    <>
      <p className={styles.text}>{isTranslated ? shown : <StudyText>{shown}</StudyText>}</p>
      <p className={styles.tools}>
        <Button kind="link" aria-haspopup="dialog" onClick={() => setIsWhole(true)}>
          展开
        </Button>
        <Button kind="link" aria-label="用机翻看中文简介" onClick={flip}>
          {label}
        </Button>
      </p>
      {isWhole && (
        <SummaryModal
          title={title}
          translation={translation}
          onOpenUrl={openUrl}
          onClose={() => setIsWhole(false)}
        />
      )}
    </>
  );
}
