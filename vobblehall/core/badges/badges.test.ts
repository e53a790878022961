import { expect, test } from 'vitest';
import { KORLB } from './badges.ts';

function read(markup: string) {
  const [, viewBox, width, height] = markup.match(/viewBox="([^"]+)" width="([^"]+)" height="([^"]+)"/) ?? [];
  const words = [...markup.matchAll(/font-size="([\d.]+)"[^>]*>([^<]*)<\/text>/g)].map(([, size, word]) => [
    word,
    Number(size),
  ]);
  return { viewBox, width, height, words, last: words.at(-1) };
}

test.each([
  ['a banner makes a badge higher', KORLB.badge('verified', 58), '58', '65'],
  ['without one it is square', KORLB.badge('sniper', 58), '58', '58'],
  ['a reward at its usual size', KORLB.reward(30), '64', '72'],
  ['a medal at its usual size', KORLB.medal(1), '40', '48'],
  ['a size that is no number', KORLB.svg({}, '9" onload="alert(1)' as never), '64', '64'],
])('%s', (_what, markup, width, height) => {
  expect(read(markup)).toMatchObject({ width, height });
});

test.each([
  ['TWELVE LETTERS', 'TWELVE LETTE', 7.5],
  ['A&B', 'A&amp;B', 8.5],
  ['<b>"\'', '&lt;b&gt;&quot;&#39;', 7.5],
  ['HALF \ud83d', 'HALF ', 10],
  ['🐂🐂🐂🐂🐂🐂🐂🐂🐂🐂🐂🐂🐂', '🐂'.repeat(12), 7.5],
])('the ribbon %s stands as text, cut and sized to fit', (ribbon, word, size) => {
  expect(read(KORLB.svg({ ribbon })).last).toEqual([word, size]);
});

test.each([
  [4, '#a9622c', 30, false],
  [10, '#d4a017', 30, true],
  [100, '#d8343a', 22, true],
])('level %i shows its number in its own metal', (level, metal, size, halo) => {
  const markup = KORLB.level(level);
  expect(read(markup).last).toEqual([String(level), size]);
  expect(markup).toContain(`offset="0.45" stop-color="${metal}"`);
  expect(markup.includes('scale(1.06)')).toBe(halo);
});

test('locked badges are grey, without halo, and have a padlock', () => {
  const open = KORLB.badge('founder');
  const locked = KORLB.badge('founder', 64, true);
  const padlock = 'cx="70" cy="66"';
  expect([open.includes('#d4a017'), open.includes('scale(1.06)'), open.includes(padlock)]).toEqual([
    true,
    true,
    false,
  ]);
  expect([locked.includes('#d4a017'), locked.includes('scale(1.06)'), locked.includes(padlock)]).toEqual([
    false,
    false,
    true,
  ]);
});

test('unknown keys, even those that every object has, return a default', () => {
  const anonymous = (markup: string) => markup.replace(/\bk[bmi]\d+/g, '');
  const star = anonymous(KORLB.svg({ shape: 'round', tier: 'silver', glyph: 'star' }));
  for (const code of ['no_such_badge', 'constructor', '__proto__']) {
    expect(anonymous(KORLB.badge(code))).toBe(star);
    expect(KORLB.icon(code)).not.toContain('<path');
    expect(anonymous(KORLB.svg({ tier: code, core: code, glyph: code, scene: code }))).toBe(
      anonymous(KORLB.svg({})),
    );
  }
});

test('pictures have unique ids, and can be read back from their address', () => {
  const pictures = [KORLB.badge('founder'), KORLB.badge('founder'), KORLB.medal(1), KORLB.icon('bull')];
  const names = pictures.flatMap((markup) => [...markup.matchAll(/ id="([^"]+)"/g)].map(([, id]) => id));
  expect(new Set(names).size).toBe(names.length);
  for (const markup of pictures) {
    expect(decodeURIComponent(KORLB.url(markup).replace(/^[^,]*,/, ''))).toBe(markup);
  }
});
