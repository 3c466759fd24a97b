/*
 * Hands `tessaline` to installBrowser before the background's main function runs.
 */
import { installBrowser } from '../../src/browser/browser';
import { startBackground } from './startBackground';

installBrowser(tessaline);
defineBackground(startBackground).main();
