import { el } from '../../../../shared/elements.ts';
import { tl } from '../output.ts';
import { memes, randomMeme } from './memes.ts';
import { buy, clear, open, sounds } from './page.ts';
import { bell, mood, news, price } from './prices.ts';
import { gainers, losers, me, top, week, whois } from './traders.ts';

const guide = [
  ['price <ticker>', 'price of a stock, AVAX, KORL or PEAK'],
  ['mood', 'community Fear & Greed'],
  ['bell', 'time until the opening bell'],
  ['top', 'best Dozi Dure traders'],
  ['gainers / losers', 'best and worst trades this week'],
  ['memes', 'top of the Dovi Vezuzuzi'],
  ['meme random', 'a random meme from the gallery'],
  ['news', 'latest calls and trades'],
  ['whois @name', 'look up a trader'],
  ['me', 'your own account'],
  ['week', "this week's earnings report"],
  ['open <tab>', 'go to predict, desk, memes, brainstorm, leaders, profile, how'],
  ['sound on / off', 'bell and trade sounds'],
  ['clear', 'clear the screen'],
] as const;

function help() {
  tl('COMMANDS', 'hd');
  for (const [command, text] of guide) {
    const line = tl(`  ${text}`);
    line.prepend(el('b', null, command));
  }
}

/** All commands. Each gets the words after its name. */
export const TCMD = new Map<string, (words: string[]) => unknown>(
  Object.entries({
    help,
    price,
    mood,
    bell,
    top,
    gainers,
    losers,
    memes,
    meme: randomMeme,
    news,
    whois,
    me,
    week,
    open,
    sound: sounds,
    clear,
    buy,
    sell: buy,
    short: buy,
    losses: losers,
    gains: gainers,
    leaders: top,
    ls: help,
    '?': help,
  }),
);
