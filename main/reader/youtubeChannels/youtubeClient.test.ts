/*
 * Runs the client against a site that exists only in memory. playSite gives it a fetch that
 * answers from a table, so the library's real parsing is tested along with the client's own
 * choices. The objects before it imitate the site's replies: a channel page, the page that follows
 * it, an error and a list of videos for members. The tests then cover reading, paging, looking up
 * channels, the second try after a failure, and the time limit.
 */
import { expect, test, vi } from 'vitest';
import type { Fetched, WebFetch } from '../../network';
import { createYoutubeClient } from './youtubeClient';

// Answers as the site's own interface gives them, cut down to what the library insists on.
const CHANNEL = `UC${'a'.repeat(22)}`;

/**
 * The newer form of a video. The age is one of the texts in `parts`, and the badge sits in a row
 * of its own that has no parts, so both kinds of row get read.
 */
const lockup = (id: string, title: string, parts: readonly string[], badge?: string) => ({
  lockupViewModel: {
    contentId: id,
    contentType: 'LOCKUP_CONTENT_TYPE_VIDEO',
    contentImage: {
      thumbnailViewModel: {
        image: {
          sources: [{ url: 'https://i.ytimg.com/vi/x/hqdefault.jpg', width: 1, height: 1 }],
        },
        overlays: [
          {
            thumbnailBottomOverlayViewModel: {
              badges: [{ thumbnailBadgeViewModel: { text: '1:02:03', badgeStyle: 'DEFAULT' } }],
            },
          },
        ],
      },
    },
    metadata: {
      lockupMetadataViewModel: {
        title: { content: title },
        metadata: {
          contentMetadataViewModel: {
            delimiter: ' • ',
            metadataRows: [
              { metadataParts: parts.map((content) => ({ text: { content } })) },
              ...(badge
                ? [{ badges: [{ badgeViewModel: { badgeText: badge, badgeStyle: 'DEFAULT' } }] }]
                : []),
            ],
          },
        },
      },
    },
  },
});

/**
 * The older form of a video. Its members badge has a style but no label, so it has to be
 * recognised by the style.
 */
const older = {
  videoRenderer: {
    videoId: 'ccccccccccc',
    title: { runs: [{ text: 'Older form' }] },
    publishedTimeText: { simpleText: '2 weeks ago' },
    lengthText: { simpleText: '1:05' },
    badges: [{ metadataBadgeRenderer: { style: 'BADGE_STYLE_TYPE_MEMBERS_ONLY' } }],
    thumbnail: { thumbnails: [] },
    navigationEndpoint: {},
  },
};

/**
 * Standing at the end of a listing, this tells the library that there is more. Its token is the
 * name under which the paging test files the second page.
 */
const nextPage = {
  continuationItemRenderer: {
    trigger: 'CONTINUATION_TRIGGER_ON_ITEM_SHOWN',
    continuationEndpoint: {
      commandMetadata: { webCommandMetadata: { sendPost: true, apiUrl: '/youtubei/v1/browse' } },
      continuationCommand: { token: 'next-1', request: 'CONTINUATION_REQUEST_TYPE_BROWSE' },
    },
  },
};

const inGrid = (content: unknown) => ({ richItemRenderer: { content } });

/**
 * Only a tab that is given contents is the selected one; the others just say where they lead.
 */
const tab = (title: string, path: string, contents?: readonly unknown[]) => ({
  tabRenderer: {
    title,
    endpoint: {
      browseEndpoint: { browseId: CHANNEL, params: path },
      commandMetadata: {
        webCommandMetadata: { url: `/@ex/${path}`, apiUrl: '/youtubei/v1/browse' },
      },
    },
    ...(contents && { selected: true, content: { richGridRenderer: { contents } } }),
  },
});

/**
 * The Videos tab comes with its contents. The avatar has three widths, listed from large to small,
 * and the client should pick 176, the smallest that reaches its minimum.
 */
const channelPage = {
  contents: {
    twoColumnBrowseResultsRenderer: {
      tabs: [
        tab('Home', 'featured'),
        tab('Videos', 'videos', [
          inGrid(lockup('aaaaaaaaaaa', 'One', ['1.2K views', '3 days ago'])),
          inGrid(lockup('bbbbbbbbbbb', 'Two', ['1d ago'], 'Members only')),
          nextPage,
        ]),
      ],
    },
  },
  metadata: {
    channelMetadataRenderer: {
      title: 'Example',
      description: 'About',
      externalId: CHANNEL,
      avatar: {
        thumbnails: [900, 176, 48].map((width) => ({
          url: `https://yt3.googleusercontent.com/${width}`,
          width,
          height: width,
        })),
      },
    },
  },
};

/**
 * Has no continuation entry, so paging ends after it.
 */
const secondPage = {
  onResponseReceivedActions: [
    {
      appendContinuationItemsAction: {
        continuationItems: [inGrid(older)],
      },
    },
  ],
};

/**
 * The client takes an error that says "does not exist" as an empty list, unlike other failures,
 * which give null.
 */
const alert = (text: string) => ({
  alerts: [{ alertRenderer: { type: 'ERROR', text: { runs: [{ text }] } } }],
});

const membersList = {
  contents: { twoColumnBrowseResultsRenderer: { tabs: [{ tabRenderer: { selected: true } }] } },
  onResponseReceivedActions: [
    {
      reloadContinuationItemsCommand: {
        targetId: 'list',
        slot: 'RELOAD_CONTINUATION_SLOT_BODY',
        continuationItems: [
          {
            playlistVideoRenderer: {
              videoId: 'bbbbbbbbbbb',
              title: {
                runs: [{ text: 'Two' }],
                accessibility: { accessibilityData: { label: 'Two' } },
              },
              lengthSeconds: '60',
              lengthText: { simpleText: '1:00' },
              isPlayable: true,
              videoInfo: { simpleText: '1 day ago' },
            },
          },
        ],
      },
    },
  ],
};

/** Plays the site; `answers` go by the name that is asked for, and may change while a test runs. */
function playSite(answers: Record<string, unknown>) {
  const fetch: WebFetch = async (address, init) => {
    const { pathname } = new URL(address);
    // Each kind of request names what it wants in another field: a page to browse, a continuation
    // token, a video or an address to resolve. The first field present picks the answer.
    const { browseId, continuation, videoId, url } = JSON.parse(String(init?.body ?? '{}'));
    const answer = answers[browseId ?? continuation ?? videoId ?? url];
    // Under /youtubei/ a missing answer becomes a 500, which is how the tests make the site fail.
    // Requests to other paths get an empty object with status 200.
    const response = Response.json(answer ?? {}, {
      status: pathname.startsWith('/youtubei/') && answer === undefined ? 500 : 200,
    });
    // A Response made by hand has an empty, read-only url, so the address has to be defined on the
    // object itself.
    return Object.defineProperty(response, 'url', { value: address }) as Fetched;
  };
  return createYoutubeClient(fetch);
}

/**
 * The length comes from the badge "1:02:03": 3600 + 2 × 60 + 3 = 3723 seconds.
 */
const ONE = { id: 'aaaaaaaaaaa', title: 'One', published: '3 days ago', durationSec: 3723 };
const TWO = {
  id: 'bbbbbbbbbbb',
  title: 'Two',
  published: '1d ago',
  durationSec: 3723,
  membersOnly: true,
};
/**
 * Here "1:05" gives 65 seconds.
 */
const THREE = {
  id: 'ccccccccccc',
  title: 'Older form',
  published: '2 weeks ago',
  durationSec: 65,
  membersOnly: true,
};

test('reads a channel with its newest videos', async () => {
  expect(await playSite({ [CHANNEL]: channelPage }).channel(CHANNEL)).toEqual({
    channelId: CHANNEL,
    title: 'Example',
    description: 'About',
    avatarUrl: 'https://yt3.googleusercontent.com/176',
    videos: [ONE, TWO],
  });
});

test('pages through all videos of a channel, whichever form they have', async () => {
  const site = playSite({ [CHANNEL]: channelPage, 'next-1': secondPage });
  // Asking for more before a first page was read gives nothing and sends no request. The order of
  // these calls matters, since each further page starts from the one remembered last.
  expect(await site.videos(CHANNEL, true)).toEqual({ videos: [], more: false });
  expect(await site.videos(CHANNEL)).toEqual({ videos: [ONE, TWO], more: true });
  expect(await site.videos(CHANNEL, true)).toEqual({ videos: [THREE], more: false });
  // The last page had no continuation, so this ends without a request.
  expect(await site.videos(CHANNEL, true)).toEqual({ videos: [], more: false });
});

test.each([
  ['a list', membersList, ['bbbbbbbbbbb']],
  ['no list', alert('The playlist does not exist.'), []],
  ['nothing', undefined, null],
])('videos for members where the site answers %s', async (_, answer, ids) => {
  // The list is asked for under the channel id without its leading "UC". An undefined answer makes
  // the site reply 500, which must give null and not an empty set.
  const members = await playSite({ [`VLUUMO${CHANNEL.slice(2)}`]: answer }).membersOnly(CHANNEL);
  expect(members && [...members]).toEqual(ids);
});

test('finds the channel of a name or a video, and tries once more after a failure', async () => {
  const answers: Record<string, unknown> = {
    'https://www.youtube.com/@ex': {
      endpoint: {
        commandMetadata: { webCommandMetadata: { url: '/x', apiUrl: '/youtubei/v1/browse' } },
        browseEndpoint: { browseId: CHANNEL },
      },
    },
    aaaaaaaaaaa: { playabilityStatus: { status: 'UNPLAYABLE' } },
  };
  const site = playSite(answers);
  // The client sends the full page address of the path, which is why the table has it as a key.
  expect(await site.channelId({ path: '/@ex' })).toBe(CHANNEL);
  // Signed-out visitors are often told nothing about a video.
  expect(await site.channelId({ videoId: 'aaaaaaaaaaa' })).toBeNull();
  // The first try and the second both get a 500, as the table has no entry for the channel yet.
  await expect(site.channel(CHANNEL)).rejects.toThrow('500');
  answers[CHANNEL] = channelPage;
  // The same client works again once the answer is there, so an earlier failure doesn't stick.
  expect((await site.channel(CHANNEL)).title).toBe('Example');
});

test('gives up on a site that never answers', async () => {
  // Already aborted, so the test needn't wait for the real time limit.
  const isOver = AbortSignal.abort(new DOMException('', 'TimeoutError'));
  vi.spyOn(AbortSignal, 'timeout').mockReturnValue(isOver);
  const fetch: WebFetch = async (_, init) => {
    init?.signal?.throwIfAborted();
    return new Promise(() => {});
  };
  // The very same error must come out: the client passes a timeout on and doesn't try again with a
  // new session.
  await expect(createYoutubeClient(fetch).channel(CHANNEL)).rejects.toBe(isOver.reason);
});
