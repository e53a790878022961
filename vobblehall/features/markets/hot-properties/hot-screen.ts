import { type HotInfo, hotRules } from '../../../../records/markets/hot-properties.ts';
import { percent } from '../../../../records/text.ts';
import { beforeNotification } from '../../../core/news/news.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { coins } from '../../../panel/coins.ts';
import { folded } from '../../../panel/folded.ts';
import { showFailure, v3Box, v3Head } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { counted } from '../../../shared/format.ts';
import { none, showFeed, showLeaders } from './lists.ts';
import { everySecond, HOT, hotLoad } from './round.ts';
import { disarm, spotCards } from './spots.ts';
import { showVault } from './vault.ts';

const MAX_AGE_MS = 15_000;

let requestedAt = 0;
let failure: unknown;

export function screen(body: HTMLElement) {
  v3Head(body, '🔑 Hot Properties', 'Buy a hot spot, get paid when it is bought from you, hold the key');
  const { info } = HOT;
  if (info) showGame(body, info);
  else if (failure) showFailure(body, `Could not load Hot Properties: ${cErr(failure)}`, read);
  else body.append(el('p', 'cnone', 'Loading…'));
  everySecond(body, readIfStale);
}

function showGame(body: HTMLElement, info: HotInfo) {
  showVault(body, info);
  folded(body, 'hot', 'How it works', showRules);
  body.append(tabs(), ...TABS[HOT.tab].show(info));
}

export function install() {
  // The news may be that a spot was bought from the player.
  beforeNotification('hot properties', () => {
    requestedAt = HOT.at = 0;
  });
}

/** Doesn't reload while a purchase waits for its second press. */
function readIfStale() {
  if (!document.hidden && !HOT.arm && Date.now() - Math.max(HOT.at, requestedAt) >= MAX_AGE_MS) void read();
}

function read() {
  requestedAt = Date.now();
  return hotLoad(true).then(
    () => {
      failure = undefined;
      refreshScreen('hot');
    },
    (error) => {
      failure = error;
      if (!HOT.info) refreshScreen('hot');
    },
  );
}

const STEPS = {
  Buy: `Pay the current price. Every sale makes the next price ${hotRules.more}% higher.`,
  'Get bought': `The next buyer pays you back what you paid +${hotRules.seller}%. Of each sale ${hotRules.owners}% goes to all owners, ${hotRules.vault}% to the Vault, ${hotRules.burned}% is burned.`,
  'Hold the key': `Every sale gives the buyer the Vault key and adds ${counted(hotRules.hours, 'hour')} (max ${hotRules.mostHours}h). When time runs out, the key holder wins ${percent(hotRules.prize)} of the Vault, and all spots are free again. At night the clock runs on until ${hotRules.morning}:00.`,
};

function showRules(part: HTMLElement) {
  const list = el('ol', 'csteps');
  for (const [index, [title, text]] of Object.entries(STEPS).entries()) {
    const row = el('li');
    const description = el('div');
    description.append(el('b', null, title), el('small', null, text));
    row.append(el('i', null, index + 1), description);
    list.append(row);
  }
  v3Box(part).append(list, el('small', null, 'Zezo coins only. Coins have no money value.'));
}

const TABS: Record<typeof HOT.tab, { title: string; show(info: HotInfo): HTMLElement[] }> = {
  props: { title: 'Hot spots', show: showSpots },
  feed: { title: 'Live feed', show: showFeed },
  leaders: { title: 'This round', show: showLeaders },
  mine: { title: 'Mine', show: showMine },
};

function tabs() {
  const bar = el('div', 'cseg chots');
  for (const [key, { title }] of Object.entries(TABS) as [typeof HOT.tab, { title: string }][]) {
    const button = el('button', key === HOT.tab ? 'on' : null, title);
    button.type = 'button';
    button.ariaPressed = String(key === HOT.tab);
    button.onclick = () => {
      disarm();
      HOT.tab = key;
      refreshScreen('hot');
    };
    bar.append(button);
  }
  return bar;
}

function showSpots({ props, me }: HotInfo) {
  const cards = spotCards(props, me);
  if (me.room === null) return [cards];
  return [cards, el('small', null, `At your level, you can put ${coins(me.room)} more into hot spots.`)];
}

function showMine({ props, me }: HotInfo) {
  const own = props.filter(({ id }) => me.props.includes(id));
  const earned = el('p', 'cnone', `Earned this round: ${coins(me.earned)}`);
  if (own.length) return [spotCards(own, me), earned];
  return [
    none(`You own no hot spots yet. Buy one: when someone buys it from you, you get +${hotRules.seller}%.`),
    earned,
  ];
}
