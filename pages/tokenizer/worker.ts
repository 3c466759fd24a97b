import { tokenizeTexts } from '../../src/text/analyser';
import type { TokenizerReply, TokenizerRequest } from '../../src/text/tokenizer';

const KEEP_ALIVE_MS = 2000;

const reply = (message: TokenizerReply) => postMessage(message);

let inProgress = 0;
let keepAlive: ReturnType<typeof setInterval> | undefined;

async function answer({ id, lines }: TokenizerRequest) {
  inProgress++;
  // Loading the dictionary can take long, and the background page gives up on a silent worker.
  keepAlive ??= setInterval(() => reply({ id: 0 }), KEEP_ALIVE_MS);
  try {
    reply({ id, ...(await tokenizeTexts(lines)) });
  } catch (error) {
    reply({ id, error: String(error) });
  }
  inProgress--;
  if (inProgress > 0) return;
  clearInterval(keepAlive);
  keepAlive = undefined;
}

addEventListener('message', ({ data }: MessageEvent<TokenizerRequest>) => void answer(data));
