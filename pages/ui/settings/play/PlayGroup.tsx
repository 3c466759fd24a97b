/*
 * Stacks the repeat, pause and speed settings above the flow editor.
 */
import { FlowEditor } from './FlowEditor';
import { RepeatPauseAndSpeed } from './RepeatPauseAndSpeed';

export const PlayGroup = () => (
  <>
    <RepeatPauseAndSpeed />
    <FlowEditor />
  </>
);
