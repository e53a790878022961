/** The Zera Rizo: 30 levels for experience points, and a daily check-in. */
import { dayOf } from '../../records/day.ts';
import { cityNow } from '../shared/city-clock.ts';
import { device, ls, lss } from '../shared/device.ts';
import { $ } from '../shared/elements.ts';
import { call, read, signedIn } from './corner/calls.ts';
import { cornerWindow } from './corner/window.ts';
import { lvOf, progress } from './levels/ladder.ts';
import { type ListName, lists } from './levels/lists.ts';
import { S, who } from './levels/player.ts';
import { drawStanding } from './levels/standing.ts';

const { frame, open } = cornerWindow('bp', 'bppill', 'bpx', () => {
  render();
  load();
});
let selected: ListName = 'rew';
/** The player whose points were last requested. */
let requested: string | null = null;
/** The state of the check-in. Stored here, as the panel is redrawn whenever points are loaded. */
const check = { isUnderWay: false, problem: '' };

async function load() {
  const name = who();
  if (requested !== name) check.problem = '';
  requested = name;
  const standing = name ? await standingOf(name).catch(() => undefined) : { xp: 0, done: false };
  if (!standing || requested !== name) return;
  Object.assign(S, standing, { lv: lvOf(standing.xp) });
  if (name) celebrate();
  pill();
  globalThis.KORL_LEVEL = S.lv;
  document.dispatchEvent(new CustomEvent('korl-pass', { detail: S.lv }));
  if (frame.open) render();
}

async function standingOf(name: string) {
  const filter = `handle_key=eq.${encodeURIComponent(name.toLowerCase())}`;
  const [own, today] = await Promise.all([
    read<{ xp: number }>(`pass_board?select=xp,level&${filter}`),
    read(`pass_checkins?select=day&${filter}&day=eq.${dayOf(new Date(cityNow()))}`),
  ]);
  return { xp: Number(own[0]?.xp) || 0, done: today.length > 0 };
}

/** Compares with the last level seen on this device. */
function celebrate() {
  const last = Number(ls('korl-pass-lv', 0));
  lss('korl-pass-lv', S.lv);
  if (!last || S.lv <= last) return;
  $('bppill')?.classList.add('up');
  setTimeout(() => $('bppill')?.classList.remove('up'), 3800);
  globalThis.korlSfx?.('moon');
}

function pill() {
  const button = $('bppill');
  const number = $('bplvn');
  if (!button || !number) return;
  button.title = `Zera Rizo · level ${S.lv}`;
  button.style.setProperty('--won', `${progress(S.xp).percent}%`);
  number.textContent = String(S.lv);
  const picture = number.nextElementSibling;
  if (picture && globalThis.KORLB) picture.innerHTML = globalThis.KORLB.level(S.lv, 22);
}

function render() {
  const line = $('bpwho');
  const name = who();
  const signed = signedIn() ? ' ✓' : '';
  if (line)
    line.textContent = name
      ? `${name}${signed} · free, earn XP everywhere`
      : 'Free · earn XP everywhere on KORLAN';
  drawStanding(checkIn, check);
  for (const tab of frame.querySelectorAll<HTMLElement>('[data-list]')) {
    const isOn = tab.dataset.list === selected;
    tab.classList.toggle('on', isOn);
    tab.ariaPressed = String(isOn);
  }
  const list = selected;
  lists[list]((parts) => list === selected && $('bpbody')?.replaceChildren(...parts));
}

async function checkIn() {
  Object.assign(check, { isUnderWay: true, problem: '' });
  drawStanding(checkIn, check);
  try {
    await globalThis.korlToken?.();
    await call('pass_checkin', { p_handle: who(), p_device: signedIn() ? null : device() });
    globalThis.korlSfx?.('cash');
    S.done = true;
    load();
  } catch (failure) {
    check.problem = /handle_(taken|verified)/.test(String(failure))
      ? 'This X name is used on another device. Sign in with X to use it.'
      : 'Check-in failed. Try again later.';
  }
  check.isUnderWay = false;
  render();
}

globalThis.korlPassOpen = open;
globalThis.korlPassLevelOf = lvOf;

for (const tab of frame.querySelectorAll<HTMLElement>('[data-list]')) {
  tab.onclick = () => {
    selected = tab.dataset.list as ListName;
    render();
  };
}
document.addEventListener('korl-auth', load);
document.addEventListener('korl-badges', pill);
setInterval(() => who() !== requested && load(), 4000);
setInterval(load, 120_000);
load();
