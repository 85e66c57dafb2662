import {here} from '../http/answers.ts';

interface Component {
  placeholder: string;
  type: string;
  title: string;
  data: object | string;
  dataSource?: {type: string; references: (string | number)[]; settings: object};
  tags?: string[];
  extraData?: string;
}

interface Page {
  slug: string;
  title: string;
  type: string;
  layout: string;
  components: Component[];
}

const placeholder = 'main';

const row = (
  type: string,
  title: string,
  references: (string | number)[],
  data: object = {},
  source = 'filter',
  settings: object = {cacheTimeInMinutes: 30},
): Component => ({placeholder, type, title, data, dataSource: {type: source, references, settings}});

const special = (title: string, filter: string) =>
  row('swimlane', title, [filter], {}, 'specialFilter', {isPersonalized: true, cacheTimeInMinutes: 0});

/** The older form of a component: what it shows stands in a text. */
const legacy = (type: string, title: string, data: string, tags: string[] = []): Component => ({
  placeholder,
  type,
  title,
  data,
  tags,
});

const textBox = (text: string) => row('text-box', '', [text], {}, 'content', {});

const welcomePictures = (
  [
    ['background-mobile', 800, 450],
    ['background-tablet-vertical', 1200, 560],
    ['background-tablet-horizontal', 840, 360],
    ['background-big-screen', 960, 1080],
  ] as const
).map(([type, width, height]) => ({
  type,
  url: `${here}/pictures/welcome/background.jpg?width=${width}&height=${height}`,
  width,
  height,
}));

const page = (slug: string, title: string, components: Component[]): Page => ({
  slug,
  title,
  type: 'page',
  layout: 'default',
  components,
});

const heroSettings = {
  itemsLimit: 6,
  bannerRotation: 10,
  enabledVideoPlayback: true,
  enabledAutoNextItemPlayback: true,
  autoNextItemPlaybackTimeout: 30,
  showFullScreenIcon: true,
  startMuted: true,
  allowBackgroundPlayback: true,
};

export const pages: Page[] = [
  page('zelvo-home-page', 'Home', [
    row('hero-banner', 'Today on Kavrin TV', ['hero-films'], heroSettings),
    row('dynamic-banner', '', [], {}, 'none', {}),
    special('Continue watching', 'ContinueWatching'),
    row('swimlane', 'On now', ['on-now'], {itemsLimit: 24, autoRefreshTimeInMinutes: 5}),
    row('swimlane', 'New films', ['new-films'], {itemsLimit: 20, orientation: 'vertical'}),
    special('My list', 'Watchlist'),
    row('swimlane-menu', 'Browse by mood', ['moods'], {itemsLimit: 8, tileShape: 'rectangle'}, 'menu'),
    row('swimlane-highlighted-banner', 'Films of the week', ['top-films'], {
      itemsLimit: 12,
      showName: true,
      images: [
        {
          type: 'leading-image',
          url: `${here}/pictures/films-of-the-week/vertical.jpg`,
          width: 600,
          height: 900,
        },
      ],
    }),
    row('swimlane', 'Series to begin tonight', ['series'], {itemsLimit: 20}),
    row('swimlane-live-events', 'Live events', ['live-events'], {itemsLimit: 20}),
    row('swimlane-reels', 'Short and sweet', ['reels'], {itemsLimit: 20}),
    row('swimlane', 'Missed last night?', ['last-night'], {itemsLimit: 20}),
    special('Bought and rented', 'BoughtAndRentedAssets'),
    special('Because you watched', 'RecommendationsForWatchedMovie'),
    row('swimlane', 'Free to watch', ['free-films'], {itemsLimit: 20, directPlayback: true}),
    row('swimlane', 'Comedy and romance', ['films-comedy', 'films-romance'], {itemsLimit: 20}, 'filters'),
  ]),
  page('films-page', 'Films', [
    row('hotspot', 'Film of the week', ['film-of-the-week'], {itemsLimit: 4, bannerRotation: 8}),
    row('swimlane', 'New this month', ['new-films'], {itemsLimit: 20, orientation: 'vertical'}),
    row('grid-menu', 'Categories', ['film-categories'], {tileShape: 'rectangle'}, 'menu'),
    row('swimlane', 'In the film store', ['film-store'], {itemsLimit: 20, orientation: 'vertical'}),
    legacy('filterng', 'Thrillers', 'filter/films-thriller', ['cache-time-in-minutes:30']),
    legacy('corvana_node', 'Science fiction', '{"id":"films-scifi"}', [
      'cache-time-in-minutes:30',
      'is-personalized:false',
    ]),
    legacy('custom', 'Recommended for you', '{"specialFilter":"VODRecommendations"}'),
    row('swimlane', 'Crime', ['films-crime'], {itemsLimit: 20}, 'node'),
    row('swimlane', 'Adventure and history', ['films-adventure', 'films-history'], {itemsLimit: 20}, 'nodes'),
    legacy('menu', 'All categories', '/menu/film-categories'),
    row('grid', 'All films', ['films'], {}),
    row('swimlane-highlighted-banner', 'Our picks', ['top-films'], {
      itemsLimit: 12,
      images: [
        {
          type: 'leading-image',
          url: `${here}/pictures/films-of-the-week/vertical.jpg`,
          width: 600,
          height: 900,
        },
      ],
    }),
  ]),
  page('kids-page', 'Kids', [
    row('hero-banner', 'Hello!', ['kids-heroes'], {...heroSettings, itemsLimit: 4}),
    row('swimlane-menu', 'What would you like?', ['kids-categories'], {tileShape: 'circle'}, 'menu'),
    row('swimlane', 'Films for the whole family', ['kids-films'], {itemsLimit: 20, orientation: 'vertical'}),
    row('swimlane', 'Series', ['kids-series'], {itemsLimit: 20, showEpisodeTitle: true}),
    row('swimlane', 'Channels', ['channels-kids'], {itemsLimit: 20}),
  ]),
  page('sports-page', 'Sport', [
    row('hotspot', 'Live today', ['sports'], {itemsLimit: 5}),
    row('swimlane-sports', 'Matches', ['sports'], {itemsLimit: 12}),
    row('swimlane-live-events', 'Tonight in the arena', ['pay-per-view'], {itemsLimit: 10}),
    row('swimlane', 'Sports channels', ['channels-sport'], {itemsLimit: 20}),
  ]),
  page('all-films-page', 'All films', [row('grid', 'All films', ['films'], {})]),
  page('categories-page', 'Categories', [
    row('grid-menu', 'Categories', ['film-categories'], {tileShape: 'rectangle'}, 'menu'),
  ]),
  page('welcome-page', 'Welcome', [
    {
      placeholder,
      type: 'welcome-page',
      title: 'Welcome',
      data: {
        header: 'Television, your way',
        richTextDescription: '<p>120 channels, seven days of catch-up and a library full of films.</p>',
        images: welcomePictures,
        showSignUpSignInButton: true,
        qrCodeUri: `${here}/`,
      },
      dataSource: {type: 'welcomePage', references: [], settings: {}},
    },
  ]),
  page('legacy-welcome-page', 'Welcome', [
    {
      placeholder,
      type: 'welcome-screen',
      title: 'Welcome',
      data: {
        header: 'Television, your way',
        description: 'Sign in to begin.',
        images: [],
        showSignUpSignInButton: true,
      },
      extraData: `${here}/`,
      dataSource: {type: 'legacyWelcomePage', references: [], settings: {}},
    },
    textBox('<p>New here? It takes two minutes.</p>'),
  ]),
  page('feedback-page', 'Feedback', [
    {
      placeholder,
      type: 'feedback-page',
      title: 'What went wrong?',
      data: {
        feedbackReasons: [
          {name: 'The picture stops', reportedName: 'picture-stops'},
          {name: 'The sound is not in time', reportedName: 'sound-out-of-time'},
          {name: 'I cannot find something', reportedName: 'cannot-find'},
          {name: 'Something else', reportedName: 'other'},
        ],
      },
      dataSource: {type: 'feedbackPage', references: [], settings: {}},
    },
  ]),
  page('feedback-message', 'Feedback', [
    textBox(
      '<p>We read every letter. Tell us what you like and what gets in your way on <a href="https://help.kavrin.example/feedback">our feedback page</a>.</p>',
    ),
  ]),
  page('zelvo-purchase-terms', 'Terms of purchase', [
    textBox(
      '<p>Prices include VAT. By ordering you accept our terms of sale and ask us to start at once.</p>',
    ),
  ]),
  page('zelvo-purchase-message', 'Buying', [
    {
      ...textBox(
        '<p>Films and add-ons are sold on <b>kavrin.example</b>. What you buy there plays here at once.</p>',
      ),
      title: 'Buying',
    },
  ]),
  page('zelvo-oxxo-purchase-terms', 'Paying at the counter', [
    textBox(
      '<p>Show the code at any counter within seven days. Your plan starts as soon as the payment has arrived.</p>',
    ),
  ]),
  page('zelvo-login', 'Sign in', [
    {
      placeholder: 'forgot-credentials',
      type: 'content',
      title: 'Forgot your details?',
      data: '<p>Our help pages get you back in within a minute.</p>',
      extraData: 'https://help.kavrin.example/sign-in',
    },
  ]),
  page('app-store-page', 'Get the app', [textBox('<p>Take Kavrin TV along: the app is free.</p>')]),
];
