/*
 * Adds two boxes to a clan's page: its badges, earned or locked, and the perks of its level. The
 * perks come from the clan's row and appear at once, while the badges wait for the server. Both
 * boxes are in place before that request, so a late answer can't change their order.
 */
import type { ClanRow } from '../../../../../records/clans/clan.ts';
import { get } from '../../../../core/backend.ts';
import { KORLB } from '../../../../core/badges/badges.ts';
import { v3Box } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';

/**
 * The first entry is compared with the codes from the server. This list sets the order shown, and
 * codes missing from it are ignored.
 */
const CLBADGES = [
  ['clan_founded', 'Founded', 'The clan was born'],
  ['clan_full', 'Full house', '10 members'],
  ['clan_podium', 'Podium', 'Top 3 in a week'],
  ['clan_winner', 'Clan of the Week', 'Won a week'],
  ['clan_hattrick', 'Hat-trick', 'Won 3 weeks'],
  ['clan_green', 'Green machine', '4 green weeks'],
  ['clan_challenger', 'Challenger', '10 challenges done'],
  ['clan_all_clear', 'All clear', 'Every challenge in one week'],
  ['clan_veteran', 'Veteran', 'Clan is 30 days old'],
  ['clan_lv10', 'Level 10', 'Reached clan level 10'],
] as const;

const CLPERKS = [
  [1, 'Bronze, silver, ruby and steel frames'],
  [3, 'Gold frame'],
  [5, 'Emerald frame'],
  [10, 'Diamond frame and a glowing logo'],
  [15, 'Royal frame'],
  [20, 'Obsidian legendary frame'],
] as const;

export async function clBadges(body: HTMLElement, { id, level }: ClanRow) {
  const grid = el('div', 'clbadges');
  v3Box(body, 'Clan badges').append(grid);
  const perks = el('div', 'clist');
  perks.append(...CLPERKS.map(([needed, text]) => perkRow(needed, text, level)));
  v3Box(body, 'Level perks').append(perks);
  const rows = await get<{ code: string }[]>(`clan_badges?select=code&clan_id=eq.${id}`).catch(() => null);
  // After a failed request the badge box stays empty, as showing everything locked would be wrong
  // for a clan that has earned some.
  if (!rows) return;
  const earned = new Set(rows.map(({ code }) => code));
  for (const [code, name, text] of CLBADGES) {
    // The state shows twice, in the element's class and in the drawing.
    const badge = el('div', earned.has(code) ? null : 'locked');
    badge.innerHTML = KORLB.badge(code, 60, !earned.has(code));
    badge.append(el('b', null, name), el('small', null, text));
    grid.append(badge);
  }
}

function perkRow(needed: number, text: string, level: number) {
  // At level 4, the perk for level 3 reads "Unlocked" and the one for level 5 reads "Lv 5".
  const isThere = level >= needed;
  const row = el('div', isThere ? 'clperk' : 'clperk locked');
  const badge = el('i');
  badge.innerHTML = KORLB.level(needed, 28);
  row.append(
    badge,
    el('span', null, text),
    el('em', isThere ? 'up' : null, isThere ? 'Unlocked' : `Lv ${needed}`),
  );
  return row;
}
