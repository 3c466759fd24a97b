// What every screen is made of. Its styles come along with it.
import './typefaces.css';
import './colorsSizesDurations.css';
import './base.css';

export { AppMark } from './AppMark';
/** Colours and sizes as text, for shadow roots. */
export { default as colorsSizesDurationsCss } from './colorsSizesDurations.css?inline';
export { CoverThumb } from './content/CoverThumb';
export { Disclosure } from './content/Disclosure';
export { DottedTexts } from './content/DottedTexts';
export { ErrorBoundary } from './content/ErrorBoundary';
export { formatBytes } from './content/howSizesAreWritten';
export { ImageWithFallback } from './content/ImageWithFallback';
export { ListRow } from './content/ListRow';
export { Empty, Problem, Skeleton } from './content/MissingContent';
export { missingCoverColor } from './content/missingCoverColor';
export { PictureBadge, PictureProgress } from './content/PictureMarks';
export { ProgressLine, ProgressRing } from './content/Progress';
export { Stamp } from './content/Stamp';
export { StudyText } from './content/StudyText';
export { PlayingMark, UnreadDot } from './content/UnreadAndPlaying';
export { useBroken } from './content/useBroken';
export { VirtualRows } from './content/VirtualRows';
export { WebImage } from './content/WebImage';
export { Button } from './controls/Button';
export { IconButton } from './controls/IconButton';
export { NameInput } from './controls/NameInput';
export { onFirstClick } from './controls/onFirstClick';
export { type PillTab, PillTabs } from './controls/PillTabs';
export { preventButtonFocus } from './controls/preventButtonFocus';
export { RangeSlider } from './controls/RangeSlider';
export { type Choice, Segmented } from './controls/Segmented';
export { Select, type SelectOption } from './controls/Select';
export { Switch } from './controls/Switch';
export { TextField } from './controls/TextField';
export { OFF, type ToolProps, toolAttributes } from './controls/toolAttributes';
export { Icon, type IconName, iconSvg } from './icons/Icon';
export { DOTS_PATH, EXTRA_ICONS, ICONS } from './icons/icons.generated';
export { continueFrom } from './keys/continueFrom';
export { escapeStackActive, isModalOpen } from './keys/escapeStack';
export { isEditableTarget } from './keys/isEditableTarget';
export { isInButton } from './keys/isInButton';
export { takeScrollKeys } from './keys/takeScrollKeys';
export { titleWithKey } from './keys/titleWithKey';
export { useEscape } from './keys/useEscape';
export { LangTabs, langTabLabel, pickStudyLang } from './languages/LangTabs';
export { LanguageBadge } from './languages/LanguageBadge';
export { languageBadgeColors } from './languages/languageBadgeColors';
export {
  currentStudyLangProps,
  MaterialLang,
  studyLangProps,
  useChosenStudyLang,
  useMaterialLang,
  useStudyLang,
} from './languages/useStudyLang';
export { useUiLang } from './languages/useUiLang';
export { ColoredReading } from './line/ColoredReading';
export {
  type BlockMark,
  dottedLine,
  expressionNumber,
  hitsByBlock,
  type MarkedLine,
  splitAtMark,
  stampStyle,
} from './line/expressionMarks';
export { gapStyle, textGapStyle } from './line/gapsBetweenWords';
export {
  groupBlockUnits,
  groupPunctuation,
  isBlankText,
  unitGroups,
} from './line/lineBreaks';
export { isReadOtherwise } from './line/lineInKana';
export { shortLine } from './line/lineUnderPointer';
export {
  activeWordByLine,
  animateSenseHighlight,
  GROUP_HIGHLIGHT_PAD,
  type HighlightLayout,
  highlightLayoutByLine,
  newHighlightState,
  WORD_HIGHLIGHT_PAD,
} from './line/movingHighlight';
export { numberOfLine } from './line/numberOfLine';
export { rowsOfBlock } from './line/readingOverKanji';
export { baseDuration, easeIn, prefersReducedMotion } from './motion';
export { ElapsedSince } from './page/ElapsedSince';
export {
  LEAST_BESIDE_SETTINGS,
  layoutForWindow,
  NARROW_WINDOW,
  WIDE_WINDOW,
  type WindowLayout,
} from './page/layoutForWindow';
export { PageBar } from './page/PageBar';
export { PageHead } from './page/PageHead';
export { PopoutWindow } from './page/PopoutWindow';
export { PANEL_WIDTH, PANEL_WIDTHS_STYLE, SETTINGS_WIDTH, SIDEBAR_WIDTH } from './page/panelWidths';
export { SidebarToggle } from './page/SidebarToggle';
export { SidePanel, SideSheet } from './page/SidePanel';
export { SplitPage } from './page/SplitPage';
export { useParkedElement } from './page/videoPark';
export { watchPointer } from './page/watchPointer';
export { watchScrolling } from './page/watchScrolling';
export { watchSizes } from './page/watchSizes';
export { ARROW_JUMP_SECONDS } from './playback/howFarArrowsJump';
export { useMediaSecond, useMediaShare, useMediaTime, usePausedState } from './playback/mediaTime';
export { toggleFullscreen, toggleMute, togglePlayback } from './playback/mediaToggles';
export { useMediaVolume } from './playback/mediaVolume';
export { PlayPauseButton } from './playback/PlayPauseButton';
export type { PlayedMedia } from './playback/playedMedia';
export { fractionOf, timeAtPointer } from './playback/pointerTime';
export { useSpaceToggle } from './playback/useSpaceToggle';
export { watchProgress } from './playback/watchProgress';
export { ConfirmDialog } from './popups/ConfirmDialog';
export { ContextMenu } from './popups/ContextMenu';
export { DotsMenu } from './popups/DotsMenu';
export { HelpMark } from './popups/HelpMark';
export { Menu, MenuDivider, MenuItem } from './popups/Menu';
export {
  findViewPlace,
  HIDES_VIEWS,
  MOVES_VIEWS,
  NARROWS_VIEWS,
  VIEW_PLACE,
} from './popups/overHostViews';
export { Popover } from './popups/Popover';
export { placeAtPoint, placeBeside } from './popups/placePopup';
export { Sheet } from './popups/Sheet';
export { Toast } from './popups/Toast';
export { TooltipLayer } from './popups/TooltipLayer';
export { usePressElsewhere } from './popups/usePressElsewhere';
export { default as typefacesCss } from './typefaces.css?inline';
export { useLoaded } from './useLoaded';
export { useObservable } from './useObservable';
export { useRetried } from './useRetried';
export { useToday } from './useToday';
export { ONLINE_MS, useWhenOnline } from './useWhenOnline';
