import fs from 'node:fs';
import { expect, test } from 'vitest';
import { coins } from '../backend/content/coins.ts';
import { rides } from '../backend/content/park/rides.ts';
import type { PlayerOffer } from '../records/markets/offers.ts';
import type { TradeStatus } from '../records/markets/trades.ts';
import { translator } from '../vobblehall/core/language/translator.ts';
import { severalOf } from '../vobblehall/features/land/building-names.ts';
import { NUMBER } from '../vobblehall/shared/numbers.ts';
import { LANGUAGES, textFiles, textsIn } from './texts.js';

/** Translations of the game's terms, which have to be the same in every text. */
const names = {
  es: {
    plot: 'parcela',
    rent: 'renta|alquil',
    coins: 'moneda',
    district: 'distrito',
    shop: 'tienda',
    clan: 'clan',
    level: 'nivel',
    wallet: 'cartera|wallet',
    Downtown: 'centro',
  },
  zh: {
    plot: '地块|块地',
    rent: '租',
    coins: '金币',
    district: '街区',
    shop: '店|铺',
    clan: '公会',
    level: '级',
    wallet: '钱包|wallet',
    Downtown: '市中心',
  },
};

test('each text is defined once', () => {
  const written = textFiles().flatMap((file) => {
    const texts = fs.readFileSync(`page/texts/${file}`, 'utf8').matchAll(/^ {2}("(?:\\.|[^"\\])*"):/gm);
    return [...texts].map(([, english]) => english);
  });
  written.sort();
  expect(written.length).toBeGreaterThan(9000);
  expect(written.filter((english, index) => english === written[index - 1])).toEqual([]);
});

test.each(LANGUAGES)('%s has every text, with all its numbers and consistent names', (language) => {
  const texts = textsIn(language);
  const plain = (text: string) => text.toLowerCase().normalize('NFD').replace(/\p{M}/gu, '');
  const others = LANGUAGES.flatMap((other) => Object.keys(textsIn(other)));
  const wrong = others.filter((english) => !texts[english]).map((english) => `missing: ${english}`);
  for (const [english, translation] of Object.entries(texts)) {
    const places = english.match(/\{@?\}/g) ?? [];
    const isTurned = /\{#?\d\}/.test(translation);
    // {2} stands for the second name, {#2} for the second number.
    const spaces = translation.replace(/\{(#?)(\d)\}/g, (_, number, nth) => number || places[nth - 1]);
    const count = (text: string) => (text.match(/#|\{@?\}/g) ?? []).sort().join('');
    if (count(english) !== count(spaces)) wrong.push(`${english}: ${translation}`);
    // Names are inserted in the order of the English text.
    if (!isTurned && `${places}` !== `${translation.match(/\{@?\}/g) ?? []}`)
      wrong.push(`order of ${english}: ${translation}`);
    // Numbers are replaced by # before the lookup, so a text with a digit would never be found.
    if (!/\{@?\}|±#/.test(english) && english.search(NUMBER) >= 0)
      wrong.push(`write # for the number in: ${english}`);
    // Numbers are inserted in the order of the English text, too.
    const units = (text: string) => text.match(/\$?# ?[%¢]?/g)?.map((unit) => unit.replace(' ', '')) ?? [];
    const [expected, actual] = [units(english), units(translation)];
    if (!isTurned && `${expected}` !== `${actual}` && `${expected.sort()}` === `${actual.sort()}`)
      wrong.push(`order of ${english}: ${translation}`);
    for (const [word, called] of Object.entries(names[language]))
      if (new RegExp(`\\b${word}s?\\b`, 'i').test(english) && !new RegExp(called).test(plain(translation)))
        wrong.push(`${word} in ${english}: ${translation}`);
  }
  expect(wrong).toEqual([]);
});

test.each(LANGUAGES)('%s translates texts that features compose', (language) => {
  const say = translator(language, textsIn(language));
  const translated = [
    "🏠 @benny's home",
    'The top 3 win AVAX in play money every week.',
    'In 12h 46m · the top 3 empires and the best clan win AVAX in play money',
    '$KORL or Zezo coins',
    'More in creations',
    'More in art for homes',
    'Lv 3 · 4/10 · avg 0.0%',
    'from @benny · sold',
    '@benny → @anna · 1 for 1 item · done',
    '1 bid · by @benny',
    'City pay contract',
    'Rent 👑 Pharaoh: 35,000 $KORL',
    '@benny bought',
    '0.0% all-time',
    'last 1,200',
    'by @benny · 2 editions · hidden after reports',
    '🔥 1,000 → 12 gems',
    'USDC, ETH on 15 chains',
    '🎉 Happy hour · ×2 until 21:00',
    '$12.00 · or 1,200 ¢',
    'Crew goal: 50 buildings together in your area (50/50). 🏆 Done! Your crew built a real neighbourhood.',
  ].map(say);
  const english =
    /home|win|coins|creations|avg|sold|done|bid|contract|rent |bought|time|last|hidden|gems|chains|until|\bor|crew\b/i;
  expect(translated.filter((text) => english.test(text))).toEqual([]);
});

test.each(LANGUAGES)('%s names each ride in the question about one more', (language) => {
  const say = translator(language, textsIn(language));
  const names = rides.map(({ name }) => name);
  const wrong = names.filter((name) => !say(`You already have 2 ${severalOf(name)}.`).includes(say(name)));
  expect(wrong).toEqual([]);
});

test.each(LANGUAGES)('%s has a word for every kind of transaction', (language) => {
  const texts = textsIn(language);
  const names = Object.values(coins).flat();
  expect(names.filter((name) => !texts[name])).toEqual([]);
});

/** Results of trades and offers, as players read them. */
const statuses: Record<TradeStatus | PlayerOffer['status'], true> = {
  open: true,
  accepted: true,
  done: true,
  sold: true,
  declined: true,
  cancelled: true,
  expired: true,
  failed: true,
  'not paid': true,
  gone: true,
};

test.each(LANGUAGES)('%s has a word for every status of trades and offers', (language) => {
  const texts = textsIn(language);
  expect(Object.keys(statuses).filter((status) => !texts[status])).toEqual([]);
});

test.each(LANGUAGES)('%s has the search words of the menu', (language) => {
  const texts = textsIn(language);
  const files = fs.readdirSync('vobblehall/features', { recursive: true, encoding: 'utf8' });
  const entries = files
    .filter((file) => /(?<!\.test)\.ts$/.test(file))
    .flatMap((file) => fs.readFileSync(`vobblehall/features/${file}`, 'utf8').split('subtitle: ').slice(1));
  const words = entries.flatMap((entry) => entry.match(/^[^}]*?\n +words:\s+'(.+?)',/)?.[1] ?? []);
  expect(words.length).toBeGreaterThan(50);
  expect(words.filter((each) => !texts[each.replace(/\d/, '#')])).toEqual([]);
});
