import { CV_FONTS } from '../../../../src/settings/choices/lensFonts';
import { LINE_TO_TYPE_CSS } from './lineToTypeCss';

/** The pane and its tools, within the card's own styles. */
export const TYPING_CSS = `
${LINE_TO_TYPE_CSS}
.typing-head { display: flex; flex: none; align-items: center; }
.typing-head .count {
  min-width: 44px;
  padding-inline: 8px 0;
  color: var(--t3);
  font-size: 12px;
  font-variant-numeric: tabular-nums;
}
.typing-head .previous svg { scale: -1 1; }
.typing [hidden] { display: none; }
.typing .practice {
  margin-inline: -8px;
  padding: 24px 10px 4px;
  border-radius: 8px;
  font-family: ${CV_FONTS.gothic.stack};
  font-size: 17px;
}
.typing .pr-mode { display: none; }
.typing .passed { box-shadow: 0 0 0 1.5px var(--ok); }
.typing .failed { box-shadow: 0 0 0 1.5px var(--bad); }
.all-done { display: flex; align-items: center; justify-content: space-between; }
.all-done .again {
  padding: 6px 12px;
  border-radius: 8px;
  background: var(--primary);
  color: var(--on-primary);
  cursor: pointer;
}
`;
