import { installBrowser } from '../../src/platform/browser/browser';
import { startService } from './startService';

installBrowser(tessaline);
defineBackground(startService).main();
