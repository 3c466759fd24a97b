import type { LensRect } from '../../../src/bridge/channels/lens';
import type { LensController, LensDeps } from './lensController';

/** Reads a text typed into `field`; nothing before the lens has started. */
let readTyped: ((text: string, field: LensRect) => Promise<void>) | undefined;

export const readTypedText = async (text: string, field: LensRect): Promise<void> =>
  readTyped?.(text, field);

/** Answers the lens's global shortcuts. Its parts are loaded when one is pressed. */
export function startLens(deps: LensDeps): void {
  let loading: Promise<LensController> | undefined;
  const load = () => {
    loading ??= import('./lensController').then(({ createLensController }) =>
      createLensController(deps),
    );
    return loading;
  };
  const report = (error: unknown) => console.error('[Tessaline] 系统全局澄汐体出错：', error);
  deps.lens.onShow((wish) => {
    load()
      .then((controller) => controller.show(wish))
      .catch(report);
  });
  deps.lens.onBlur(() => {
    loading?.then((controller) => controller.leave()).catch(report);
  });
  readTyped = async (text, field) => (await load()).readTyped(text, field);
}
