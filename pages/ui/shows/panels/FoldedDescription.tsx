import {
  DESCRIPTION_LINES,
  UNFOLDED_FROM,
  UnfoldDescription,
  useDescriptionTranslation,
} from '../../items';
import { StudyText } from '../../kit';
import { useShowTools } from '../showTools';
import panel from './Panel.module.css';

interface FoldedDescriptionProps {
  readonly title: string;
  readonly text: string;
  /** The studied one by default. */
  readonly lang?: string;
}

/** What a show or an episode says about itself. A long text has a sheet of its own. */
export function FoldedDescription({ title, text, lang }: FoldedDescriptionProps) {
  const { openUrl } = useShowTools();
  const translation = useDescriptionTranslation(text, lang);
  const isLong = text.length > UNFOLDED_FROM || text.includes('\n');
  return (
    <>
      <p className={panel.about}>
        <StudyText lang={lang} lines={DESCRIPTION_LINES.besideShows}>
          {text}
        </StudyText>
      </p>
      {isLong && (
        <UnfoldDescription
          title={title}
          translation={translation}
          className={panel.unfold}
          onOpenUrl={openUrl}
        />
      )}
    </>
  );
}
