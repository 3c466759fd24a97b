import { expect, test } from 'vitest';
import { fitLogin } from './logins';

const LOGIN = `Basic ${Buffer.from('anna:high tide').toString('base64')}`;
const FEEDS = ['https://open.example/feed', 'http://anna:high%20tide@members.example/feed'];

test.each([
  ['an episode of a private feed', 'https://members.example/1.mp3', {}, { Authorization: LOGIN }],
  ['another host', 'https://cdn.members.example/1.mp3', {}, {}],
  ['another port', 'http://members.example:8080/1.mp3', {}, {}],
  ['where a redirect led', 'https://cdn.example/1.mp3', { authorization: LOGIN }, {}],
  [
    'a login of its own',
    'https://api.example/',
    { authorization: 'Bearer 1' },
    { authorization: 'Bearer 1' },
  ],
])('%s gets the login only if it is on the own host', (_, url, headers, sent) => {
  expect(fitLogin(headers as Record<string, string>, url, FEEDS)).toEqual(sent);
});
