import { expect, test } from 'vitest';
import { isPrivateFeed } from './privateFeeds';

test.each([
  ['https://a.example/feed?lang=ja', false],
  ['https://a.example/feed?ApiKey=1', true],
  ['https://a.example/feed?%73ig=1', true],
  ['https://me@a.example/feed', true],
  ['no address', true],
])('%s is private: %s', (address, isPrivate) => expect(isPrivateFeed(address)).toBe(isPrivate));
