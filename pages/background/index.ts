import { installBrowser } from '../../src/browser/browser';
import { startService } from './startService';

installBrowser(tessaline);
defineBackground(startService).main();
