import {
  type ClanMember,
  type ClanRow,
  clNeed,
  MAX_CLAN_MEMBERS,
  TOP_LEVEL,
} from '../../../../records/clans/clan.ts';
import { KORLB } from '../../../core/badges/badges.ts';
import { botTag } from '../../../core/identity/avatar.ts';
import { openInCity } from '../../../panel/in-the-city.ts';
import { backButton, barOf, choiceOf, loadingLine, showFailure, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { fmtDate, pts } from '../../../shared/format.ts';
import { signInButton } from './access.ts';
import { clanName, mottoOf } from './clan-names.ts';
import { hasRoom, joinButton } from './joining.ts';
import { clLogo } from './logo.ts';
import { backToLists } from './moves.ts';
import { clBadges } from './parts/badges.ts';
import { clBattle } from './parts/battle.ts';
import { clChall } from './parts/challenges.ts';
import { clMembers } from './parts/members.ts';
import { clSettings } from './parts/settings.ts';
import { clWall } from './parts/wall.ts';
import { membersOf } from './reading.ts';
import { CL, type ClanSection, clById, clMe } from './state.ts';

type Show = (body: HTMLElement, clan: ClanRow, members: ClanMember[], me?: ClanMember) => void;

const PARTS: Record<ClanSection, { title: string; show: Show }> = {
  battle: { title: 'Battle', show: clBattle },
  ch: { title: 'Challenges', show: clChall },
  mem: { title: 'Members', show: clMembers },
  wall: { title: 'Wall', show: clWall },
  badges: { title: 'Badges', show: clBadges },
  set: { title: 'Settings', show: clSettings },
};

/** A clan's page. The player's own clan has settings, too. */
export function clDetail(box: HTMLElement, id: number, isMine: boolean) {
  const clan = clById(id);
  if (!clan) return void box.append(el('p', 'cnone', 'This clan no longer exists.'));
  if (!isMine) backButton(box, 'All clans', backToLists);
  box.append(headOf(clan, isMine));
  const container = el('div');
  const open = (part: ClanSection) => {
    CL[isMine ? 'sub' : 'pub'] = part;
    void fill(container, clan, PARTS[part].show);
  };
  const chosen = isMine ? CL.sub : CL.pub;
  const parts = (Object.keys(PARTS) as ClanSection[]).filter((part) => isMine || part !== 'set');
  const titles = parts.map((part) => [part, PARTS[part].title] as const);
  const tabs = choiceOf('About this clan', titles, chosen, open);
  tabs.classList.add('clparts');
  box.append(tabs, container);
  open(chosen);
}

/** Loads the members, then shows a part of the page, unless another one has been opened meanwhile. */
async function fill(container: HTMLElement, clan: ClanRow, show: Show) {
  const body = el('div', 'clpart');
  body.append(loadingLine());
  container.replaceChildren(body);
  try {
    const members = await membersOf(clan.id);
    const key = clMe();
    body.replaceChildren();
    show(
      body,
      clan,
      members,
      members.find(({ handle_key }) => handle_key === key),
    );
  } catch {
    body.replaceChildren();
    showFailure(body, "Can't be loaded right now.", () => fill(container, clan, show));
  }
}

function headOf(clan: ClanRow, isMine: boolean) {
  const { logo, tag, level, open, created_at } = clan;
  const head = el('section', 'cbox rich clhead');
  const about = el('header');
  const access = open ? 'Open clan' : 'Closed clan · requests only';
  const born = `${clan.is_bot ? 'AI traders only' : access} · founded ${fmtDate(created_at)}`;
  about.append(clanName(clan, 'h3'), ...mottoOf(clan), el('small', null, born), levelOf(clan));
  head.append(clLogo(logo, 110, tag, level), about, figures(clan));
  if (isMine) addCityLink(head);
  else joinRow(head, clan);
  return head;
}

function levelOf({ level, xp }: ClanRow) {
  const box = el('div', 'cllevel');
  const badge = el('span');
  badge.innerHTML = KORLB.level(level, 36);
  const from = level > 1 ? clNeed(level - 1) : 0;
  const to = clNeed(level);
  const isTop = level >= TOP_LEVEL;
  const part = isTop ? 100 : Math.round((100 * (xp - from)) / Math.max(1, to - from));
  const bar = barOf(Math.max(2, part), 100);
  const line = isTop ? `${pts(xp)} XP · max level` : `${pts(xp)} / ${pts(to)} clan XP`;
  box.append(badge, bar, el('small', null, line));
  return box;
}

function figures({ live_rank, score, members, wins }: ClanRow) {
  const all = [
    [`#${live_rank}`, 'rank this week'],
    [pts(score), 'battle score'],
    [`${members}/${MAX_CLAN_MEMBERS}`, 'members'],
    [pts(wins), 'weeks won'],
  ] as const;
  const row = el('div', 'clfigures');
  for (const [value, label] of all) {
    const figure = el('span');
    figure.append(el('b', null, value), el('small', null, label));
    row.append(figure);
  }
  return row;
}

function addCityLink(head: HTMLElement) {
  const row = el('div', 'crow');
  head.append(row);
  v3Btn(row, '🏛️ Our house and district in the city', () => openInCity('clan'), 'ghost');
}

function joinRow(head: HTMLElement, clan: ClanRow) {
  const row = el('div', 'crow');
  head.append(row);
  if (clan.is_bot) {
    const text = 'AI clan, closed to players. Found your own clan and take them on in the weekly battle.';
    const line = el('p', null, ` ${text}`);
    line.prepend(botTag());
    row.append(line);
  } else if (clMe()) joinButton(row, clan, 'Join this clan');
  else if (hasRoom(clan)) signInButton(row, 'Sign in with X to join');
}
