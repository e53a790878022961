import { beautyPrizes } from '../../../../records/leisure/beauty.ts';
import { COINS_A_DAY } from '../../../../records/leisure/golden-coins.ts';
import { WEEK } from '../../../../records/time.ts';
import { startOfWeek } from '../../../../records/week.ts';
import { whenIdle } from '../../../core/idle.ts';
import { part } from '../../../core/parts.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { cityLoaded } from '../../../map/sync/loading.ts';
import { coins } from '../../../panel/coins.ts';
import { entryActions } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { showScreen, V3P } from '../../../panel/screens.ts';
import { whenOpened } from '../../../panel/when-opened.ts';
import { timeUntil } from '../../../shared/format.ts';
import { eventSources } from '../../home-screen/happenings.ts';

const PRIZES = beautyPrizes.reduce((sum, prize) => sum + prize, 0);

const life = part(() => import('./life.ts'));

/** Loads pets, queues, golden coins and pretty streets after the city. */
export function install() {
  let isAsked = false;
  cityLoaded.after('everyday life', () => {
    if (isAsked) return;
    isAsked = true;
    whenIdle(() => life.load());
  });
  V3P.beauty = whenOpened(() => import('./beauty-screen.ts'));
  entryActions.coin = () => {
    void life.use(({ findCoin }) => findCoin());
    return true;
  };
  Object.assign(CERR, {
    hunt_limit: `You found ${COINS_A_DAY} coins today. Leave some for others!`,
    coin_gone: 'Somebody was faster. There are more.',
  });
  Object.assign(CG_IT, ENTRIES);
  eventSources.beauty = () => {
    const ends = startOfWeek(new Date()).getTime() + WEEK;
    return [
      {
        icon: '🌸',
        title: 'Prettiest areas',
        line: () => `In ${timeUntil(new Date(ends).toISOString())} · the top 3 share ${coins(PRIZES)}`,
        at: ends,
        go: { text: 'See it', press: () => showScreen('beauty') },
      },
    ];
  };
}

const ENTRIES: typeof CG_IT = {
  coin: {
    icon: '🪙',
    title: 'Golden coins',
    subtitle: 'Find three a day on the map',
    words: 'treasure hunt search free',
    groups: { food: 130 },
    picture: 'pictures/coin.webp',
  },
  beauty: {
    icon: '🌸',
    title: 'Prettiest areas',
    subtitle: 'Weekly beauty prizes',
    words: 'contest neighbourhood flowers trees street',
    groups: { food: 100 },
    picture: 'fountain',
  },
};
