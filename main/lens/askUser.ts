import { dialog } from 'electron';
import { mt } from '../uiLang';

/** Texts in the interface's source language. */
interface Question {
  readonly message: string;
  readonly detail: string;
  readonly buttons: readonly [yes: string, no: string];
}

/** Whether the user chose the first button. */
export type AskUser = (question: Question) => Promise<boolean>;

export const askUser: AskUser = async ({ message, detail, buttons }) => {
  const { response } = await dialog.showMessageBox({
    type: 'info',
    message: mt(message),
    detail: mt(detail),
    buttons: buttons.map(mt),
    defaultId: 0,
    cancelId: 1,
  });
  return response === 0;
};
