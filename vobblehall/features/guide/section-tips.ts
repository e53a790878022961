import { MAX_CLAN_MEMBERS } from '../../../records/clans/clan.ts';
import { prizeRules } from '../../../records/contests/prizes.ts';
import { START } from '../../../records/trading/desk.ts';
import { CLAIMS_FROM } from '../../../records/week.ts';
import { curTab, tab } from '../../core/page/tabs.ts';
import { openInCity } from '../../panel/in-the-city.ts';
import { $, el } from '../../shared/elements.ts';
import { pts } from '../../shared/format.ts';
import { byPrices, ofPrizes, realAvax } from '../../shared/real.ts';

/** Tells players without an X account early that they can't win AVAX. */
const PRIZES_BY_EMAIL =
  "The top 3 of each week's race win a trophy. AVAX is only won by X accounts with a linked wallet.";

export const TIPS = new Map([
  [
    'play',
    `Pick UP or DOWN for each stock before Monday's open bell. On Friday's close you score points.${ofPrizes(' The weekly top 3 win AVAX.')}`,
  ],
  [
    'desk',
    `You start with ${pts(START)} points. Buy or short ${byPrices('real stocks', 'stocks')}, AVAX and $KORL. Your return decides your rank.`,
  ],
  ['memes', 'Trade community memes with your desk points. Buy early, sell when the herd catches on.'],
  ['create', 'Launch your own ETF or IPO with points. Other players can invest in it.'],
  [
    'clans',
    `Team up with up to ${MAX_CLAN_MEMBERS} traders. Your team's return decides Clan of the Week${ofPrizes(`, and the best clan shares ${prizeRules.clan_bps / 100}% of the AVAX pot`)}.`,
  ],
  ['brainstorm', 'Post a price call for AVAX, $KORL or a stock, and see what the herd expects.'],
  [
    'boards',
    ofPrizes(
      `The top 3 empires of the Korl Zezo wealth race win ${realAvax()} every week. Claim on Saturday from ${CLAIMS_FROM}:00.`,
      SETTINGS.avaxPrizes ? PRIZES_BY_EMAIL : '',
    ),
  ],
]);

/** Sections about which the guide says more. */
const IN_GUIDE = new Set(['play', 'desk', 'memes', 'create', 'clans']);

export function install() {
  tab.after('tips of the sections', () => {
    const section = $(curTab);
    const text = TIPS.get(curTab);
    if (!section || !text || section.querySelector('.stip')) return;
    const tip = el('p', 'stip');
    const content = el('span', null, text);
    if (IN_GUIDE.has(curTab)) content.append(' ', linkToGuide());
    tip.append(content);
    const heading = section.querySelector('h2');
    const subtitle = heading?.nextElementSibling;
    const above = subtitle?.matches('.blead') ? subtitle : heading;
    if (above) above.after(tip);
    else section.prepend(tip);
  });
}

function linkToGuide() {
  const link = el('a', null, 'More');
  link.href = '#city';
  link.onclick = (event) => {
    event.preventDefault();
    openInCity('guide');
  };
  return link;
}
