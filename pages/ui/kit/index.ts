// What every screen is made of. Its styles come along with it.
import './tokens.css';
import './base.css';

export { AppMark } from './AppMark';
export { Button } from './controls/Button';
export { IconButton } from './controls/IconButton';
export { type PillTab, PillTabs } from './controls/PillTabs';
export { RangeSlider } from './controls/RangeSlider';
export { type Choice, Segmented } from './controls/Segmented';
export { Switch } from './controls/Switch';
export { extraIconSvg, Icon, type IconName, iconSvg } from './icons/Icon';
export { DOTS_PATH, EXTRA_ICONS, ICONS, MIC_PATH } from './icons/icons.generated';
export { escapeKeyHandler, escapeStackActive, isModalOpen } from './keys/escapeStack';
export { titleWithKey } from './keys/titleWithKey';
export { useEscape } from './keys/useEscape';
export {
  currentStudyLangProps,
  type StudyLangProps,
  studyLangAttr,
  studyLangProps,
  useStudyLang,
} from './languages/studyLang';
export { useUiLang } from './languages/useUiLang';
export { ConfirmDialog } from './popups/ConfirmDialog';
export { ContextMenu } from './popups/ContextMenu';
export { DotsMenu } from './popups/DotsMenu';
export { MenuDivider, MenuItem } from './popups/Menu';
export { Popover } from './popups/Popover';
export { Sheet } from './popups/Sheet';
export { Toast } from './popups/Toast';
export { TooltipLayer } from './popups/TooltipLayer';
export { useObservable } from './useObservable';
