// What more than one drill says, or also stands on its sheet.

/** How a line is typed, where the letters are those of the keyboard. */
import { DICTATION_KEY_TEXTS } from '../../../src/keys/appKeys';
export const HOW_TO_TYPE = {
  practice: '练习模式：照着字幕打字，整句打对自动进入下一句',
  dictation: DICTATION_KEY_TEXTS.atFirst,
};

export const NO_READINGS_YET = '读音还没准备好，稍等一下';
export const NOT_A_LETTER = '这个键打不出字，退格重来';
