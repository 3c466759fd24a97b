/*
 * Shows the kit's pieces that carry content: rows, cards, fields, progress, empty and failed
 * states, a disclosure and a page bar. The rows and cards are drawn from the shared samples, and a
 * sample's position decides which state it shows. Selection, search text and the chosen language
 * live in local state, so those pieces respond to use. Other handlers do nothing, or only close
 * the menu they belong to.
 */
import { useState } from 'react';
import { categoryColors, currentRules } from '../../../src/text/rules';
import { CardLayout } from '../cards';
import {
  Button,
  CoverThumb,
  Disclosure,
  DotsMenu,
  Empty,
  Icon,
  IconButton,
  ListRow,
  MenuItem,
  PageBar,
  PictureBadge,
  PictureProgress,
  PlayingMark,
  PlayPauseButton,
  Problem,
  ProgressLine,
  ProgressRing,
  Select,
  SidebarToggle,
  Skeleton,
  Stamp,
  StudyText,
  TextField,
  UnreadDot,
} from '../kit';
import styles from './Gallery.module.css';
import { Piece } from './Piece';
import { SAMPLES } from './samples';

/**
 * Worked out once when the module loads, not on each render. The stamps below take two of its
 * colours, and the third stamp gets none, to show the look without a colour.
 */
const colors = categoryColors(currentRules());

/**
 * For handlers that a piece is given but that have no effect here. One shared function also keeps
 * the same identity between renders.
 */
const nothing = () => undefined;

/** A drawn evening by the sea, so that pictures need no file. */
const PICTURE = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 16 9"><rect width="16" height="9" fill="#dfa385"/><circle cx="10" cy="5" r="1.4" fill="#fbe6c0"/><rect y="5.6" width="16" height="3.4" fill="#7b6a8f"/></svg>',
)}`;

/**
 * Positions choose the variants, so the order of the samples matters. In the list, row 0 has the
 * playing mark, a picture and a button that is not paused; row 1 has the unread dot and counts as
 * new; later rows have no mark, because the condition ends in false, which React draws as nothing.
 * Among the cards, 0 has a picture with progress at 0.4, 1 a picture without progress, and 2 no
 * picture but a quote. A reordered or shortened list of samples would move or lose these cases.
 */
export function Content() {
  // Holds the language code of a sample, which is also the row's key, so codes must differ between
  // samples. Opening a row stores its code, and the comparison in each row then moves the
  // selection there. A code that no sample has would leave every row unselected.
  const [selected, setSelected] = useState('ja');
  // Feeds the text field its own input back. Nothing is filtered by it.
  const [search, setSearch] = useState('');
  // Must be one of the option values, auto or en. Choosing one changes only what the select shows,
  // not the language of the gallery.
  const [lang, setLang] = useState('auto');
  return (
    <>
      <Piece name="ListRow, PlayPauseButton, CoverThumb">
        <ul className={styles.wide}>
          {SAMPLES.map(({ lang: id, title, summary, source }, index) => (
            <ListRow
              key={id}
              mark={index === 0 ? <PlayingMark /> : index === 1 && <UnreadDot />}
              cover={<CoverThumb src={index === 0 ? PICTURE : null} title={source} size={40} />}
              title={<StudyText lang={id}>{title}</StudyText>}
              caption={<StudyText lang={id}>{summary}</StudyText>}
              state={<span data-no-i18n="">28:05</span>}
              actions={
                <PlayPauseButton size="medium" isQuiet paused={index !== 0} onClick={nothing} />
              }
              isNew={index === 1}
              isSelected={id === selected}
              onOpen={() => setSelected(id)}
            />
          ))}
        </ul>
      </Piece>
      <Piece name="CardLayout, PictureBadge, PictureProgress">
        <div className={styles.cards}>
          {SAMPLES.map(({ lang: id, title, source, quote }, index) => (
            <CardLayout
              key={id}
              picture={
                index !== 2 && (
                  <>
                    <img src={PICTURE} alt="" />
                    <PictureBadge>
                      <Icon name="headphones" size={12} />
                      <span data-no-i18n="">41:20</span>
                    </PictureBadge>
                    {index === 0 && <PictureProgress share={0.4} />}
                  </>
                )
              }
              title={
                <StudyText lang={id} look="title">
                  {title}
                </StudyText>
              }
              source={
                <>
                  <CoverThumb title={source} size={18} />
                  <StudyText lang={id} isCut>
                    {source}
                  </StudyText>
                </>
              }
              onOpen={nothing}
            >
              {index === 2 && (
                <StudyText lang={id} look="quote" className={styles.quote}>
                  {quote}
                </StudyText>
              )}
            </CardLayout>
          ))}
        </div>
      </Piece>
      <Piece name="TextField, Select">
        <TextField
          label="搜索设置"
          placeholder="搜索设置"
          icon="search"
          shortcut="⌘K"
          value={search}
          onChange={setSearch}
          className={styles.field}
        />
        <Select
          label="界面语言"
          options={[
            { value: 'auto', label: '跟随系统' },
            { value: 'en', label: 'English', isOwnName: true },
          ]}
          value={lang}
          onChoose={setLang}
        />
      </Piece>
      <Piece name="ProgressLine, ProgressRing, Stamp">
        <div className={styles.field}>
          <ProgressLine label="转写" share={0.46} />
        </div>
        <ProgressRing label="转写" share={0.3} />
        <ProgressRing label="加载中" />
        <Stamp color={colors.shukuyaku}>缩约</Stamp>
        <Stamp color={colors.kansai}>关西</Stamp>
        <Stamp>其实</Stamp>
      </Piece>
      <Piece name="Empty">
        <Empty icon="unsaved" text="还没有订阅" action={<Button>添加订阅</Button>} />
      </Piece>
      <Piece name="Problem">
        <Problem text="这一集找不到了" onRetry={nothing} />
      </Piece>
      <Piece name="Skeleton">
        <div className={styles.wide}>
          <Skeleton />
        </div>
      </Piece>
      <Piece name="Disclosure">
        <div className={styles.panel}>
          <Disclosure summary="英文释义" defaultOpen>
            {() => <p className={styles.body}>这一集找不到了</p>}
          </Disclosure>
          <Disclosure summary="口语表达">{() => <p className={styles.body}>其实</p>}</Disclosure>
        </div>
      </Piece>
      <Piece name="PageBar, SidebarToggle">
        <div className={styles.panel}>
          <PageBar
            even
            left={
              <>
                <SidebarToggle onToggle={nothing} />
                <IconButton label="后退" icon="back" />
              </>
            }
            centre={<StudyText lang="ja">{SAMPLES[0]?.title}</StudyText>}
            right={
              <DotsMenu
                label="更多"
                items={(close) => <MenuItem onClick={close}>复制链接</MenuItem>}
              />
            }
          />
        </div>
      </Piece>
    </>
  );
}
