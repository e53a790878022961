import { percent } from '../../../../../records/text.ts';
import { BALANCE_BONUS, type MyZezoCity, REACH } from '../../../../../records/worlds/my-zezo/city.ts';
import { once } from '../../../../core/backend.ts';
import { toast } from '../../../../core/message.ts';
import { sfx } from '../../../../core/sounds.ts';
import { refuse } from '../../../../map/sync/refusing.ts';
import { folded } from '../../../../panel/folded.ts';
import { v3Box, v3Btn } from '../../../../panel/kit.ts';
import { refreshScreen } from '../../../../panel/screens.ts';
import { $, el } from '../../../../shared/elements.ts';
import { pts } from '../../../../shared/format.ts';
import { stepDone } from '../../../guide/story/step-done.ts';
import { MC } from '../state.ts';
import { badgeRow } from './badges.ts';
import { citiesChanged } from './cities.ts';
import { nextSize, showLand } from './land.ts';
import { showMilestone } from './milestones.ts';
import { showTax, updateTax } from './tax.ts';

/** Shows a city's score with its figures. Owners also see tax, milestones, land and help. */
export function mcScoreBox(body: HTMLElement, city: MyZezoCity, isVisitor = false) {
  const box = v3Box(body, null, 'mcbox');
  const head = el('header');
  const week = el('em', null, growthText(city));
  const score = el('b', null, pts(city.score));
  head.append(el('small', null, 'Zezo Score'), score, week);
  const figures = el('div', 'cfigures');
  box.append(head);
  badgeRow(box, city.badges);
  box.append(figures);
  const values = figuresOf(city);
  for (const [id, [label, value]] of Object.entries(values)) {
    const figure = el('div');
    const amount = el('b', null, value);
    if (!isVisitor) amount.id = id;
    figure.append(el('small', null, label), amount);
    figures.append(figure);
  }
  showUnconnected(box, city);
  if (isVisitor) return likeButton(box, city);
  score.id = 'mcscore';
  week.id = 'mcweek';
  showTax(box, city);
  showMilestone(box, city);
  showLand(box, city);
  showHelp(box, city);
}

function figuresOf({ stats, likes }: MyZezoCity): Record<string, [label: string, value: string]> {
  return {
    mcs_pop: ['👥 People', pts(stats.pop)],
    mcs_jobs: ['💼 Jobs', pts(stats.jobs)],
    mcs_happy: ['😊 Happy', `${pts(stats.happy)}%`],
    mcs_g: ['🌳 Green', pts(stats.greens)],
    mcs_s: ['🏫 Services', pts(stats.services)],
    mcs_l: ['❤️ Likes', pts(likes)],
  };
}

function growthText({ week }: MyZezoCity) {
  return week > 0 ? `+${pts(week)} this week` : '';
}

/** Updates the figures in place after a save, so that nothing moves under the player's thumb. */
export function mcScoreUpd(before: number) {
  const { me } = MC;
  const score = $('mcscore');
  if (!me || !score) return;
  score.textContent = pts(me.score);
  const week = $('mcweek');
  if (week) week.textContent = growthText(me);
  for (const [id, [, value]] of Object.entries(figuresOf(me))) {
    const figure = $(id);
    if (figure) figure.textContent = value;
  }
  updateTax(me);
  const next = nextSize(me);
  if (!next || me.score < next.need || before >= next.need) return;
  toast('🗺️ You unlocked more land! Tap "Get more land" in My Zezo.');
  refreshScreen('mycity');
}

function showUnconnected(box: HTMLElement, { stats }: MyZezoCity) {
  const unconnected = stats.buildings - stats.connected;
  if (unconnected <= 0) return;
  const subject = unconnected === 1 ? '1 building is' : `${pts(unconnected)} buildings are`;
  const text = `⚠️ ${subject} not next to a road. They don't count until you connect them.`;
  box.append(el('p', null, text));
}

function likeButton(box: HTMLElement, city: MyZezoCity) {
  const { handle, liked } = city;
  const like = async (button: HTMLButtonElement) => {
    button.disabled = true;
    try {
      const answer = await once('empire_mycity_like', { p_handle: handle });
      Object.assign(city, { liked: true, likes: answer?.likes ?? city.likes + 1 });
    } catch (error) {
      refuse(error);
      button.disabled = false;
      return;
    }
    toast(`❤️ You liked ${handle}'s city`);
    stepDone('likeCity');
    sfx('cash');
    citiesChanged();
    refreshScreen('mycity');
  };
  v3Btn(box, liked ? '❤️ Liked' : '🤍 Like this city', like, liked ? 'ghost' : '').disabled = liked;
}

const HELP = 'How do I score more?';

/** Open for an empty city, folded otherwise. */
function showHelp(box: HTMLElement, { rules, data }: MyZezoCity) {
  const text = `People only move into homes next to a road, and only buildings next to a road give jobs. Homes are happier with a school, hospital, police or fire station within ${REACH.service} tiles and with trees or parks right next to them, and less happy with a factory within ${REACH.dirt} tiles. Keep jobs and people in balance for a ${percent(BALANCE_BONUS)} bonus. Every like from a visitor adds ${rules.like} points. Power and water (solar, wind, water tower) add a little too. Building is free; tearing down lowers your score.`;
  const list = el('ul', 'mchelp');
  list.append(...text.split(/(?<=\.) /).map((sentence) => el('li', null, sentence)));
  if (!data.c.length) box.append(el('h4', null, HELP), list);
  else folded(box, 'zezo score', HELP, (part) => part.append(list));
}
