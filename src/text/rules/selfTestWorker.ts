// Runs a downloaded rules document over the sample sentences, apart from the page.
import { messageOf } from '../../outsideData/messageOf';
import type { RulesChecks } from './rulesDocument';
import { selfTestRules } from './selfTest';
import type { SelfTestReply } from './selfTestInWorker';

const page = self as unknown as {
  postMessage(reply: SelfTestReply): void;
  onmessage: (event: { readonly data: RulesChecks }) => void;
};

page.onmessage = ({ data: checks }) => {
  try {
    selfTestRules(checks);
    page.postMessage({ rejected: null });
  } catch (error) {
    page.postMessage({ rejected: messageOf(error) });
  }
};
page.postMessage({ ready: true });
