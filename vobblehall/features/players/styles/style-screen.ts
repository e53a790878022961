import type { MeRecord } from '../../../../records/city.ts';
import { ISLAND } from '../../../../records/plots.ts';
import type { Style, StyleKind } from '../../../../records/town.ts';
import { pictureArrived } from '../../../map/pictures/sprites.ts';
import { ZEZO } from '../../../map/state.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { townRead, v3Load } from '../../../map/sync/town-news.ts';
import { V3 } from '../../../map/town.ts';
import { tileGrid } from '../../../panel/item-tile.ts';
import { v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { refreshScreen, showScreen } from '../../../panel/screens.ts';
import { ask } from '../../../shared/ask.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { itemOf } from '../../land/building-rules.ts';
import { repaintStyles, stylePicture, type Targets } from './style-picture.ts';
import { hasTarget, targetsOf } from './targets.ts';

declare module '../../../map/town.ts' {
  interface Town {
    /** In the shop's order. */
    cos: Style[];
  }
}

const KINDS: [kind: StyleKind, title: string, about: (targets: Targets) => string][] = [
  ['skin', 'Building skins', aboutBuilding],
  ['hat', 'Hats', () => 'Everybody in town sees it on you'],
  ['shirt', 'Outfits', () => 'Everybody in town sees it on you'],
  ['name', 'Name colours', () => 'For your name on the map'],
  [
    'carskin',
    'Car paint',
    ({ car }) => (car ? 'Applies to your first car in the garage.' : 'Buy a car first.'),
  ],
];

export function install() {
  pictureArrived.after('style shop', repaintStyles);
  townRead.after('style shop', () => {
    if (hasAnswer) return;
    hasAnswer = true;
    // If the styles can't be read, the city details don't change, and nothing else rebuilds the screen.
    refreshScreen('style');
  });
  if (!V3.cos.length) void v3Load(true);
}

let hasAnswer = false;

export function screen(body: HTMLElement, me: MeRecord) {
  v3Head(body, '💎 Style shop', 'Only with gems. Gems only come from burning $KORL');
  showGems(body, me);
  if (!V3.cos.length) {
    if (hasAnswer) offerAgain(body);
    else body.append(el('p', 'cnone', 'Opening the wardrobe…'));
    return;
  }
  const targets = targetsOf(me);
  for (const [kind, title, about] of KINDS) {
    const styles = V3.cos.filter((style) => style.kind === kind);
    if (!styles.length) continue;
    const grid = tileGrid(body, title, about(targets));
    grid.classList.add('cstyles');
    grid.append(...styles.map((style) => styleTile(style, me, targets)));
  }
}

function aboutBuilding({ building }: Targets) {
  if (!building?.item) return 'Select one of your buildings on the map to apply a skin.';
  return `Apply to your ${itemOf(building.item).name} on plot ${building.x % ISLAND},${building.y % ISLAND}.`;
}

function showGems(body: HTMLElement, { perks }: MeRecord) {
  const box = v3Box(body, null, 'awning');
  kv(box, 'Your gems', `${pts(perks?.gems ?? 0)} 💎`);
  box.lastElementChild?.classList.add('big');
  v3Btn(box, '🔥 Get gems: burn $KORL', () => {
    ZEZO.burnMode = 'gems';
    showScreen('shop');
  });
  const promise =
    '$1 of $KORL burned = 1 gem (2 in a happy hour). Styles are only for show: they never change rent, so the burn is pure flex.';
  box.append(el('small', null, promise));
}

function offerAgain(body: HTMLElement) {
  const box = v3Box(body, 'The styles could not be loaded');
  box.append(el('p', null, 'Your gems and everything you own are safe.'));
  v3Btn(box, 'Try again', async (button) => {
    button.disabled = true;
    await v3Load(true);
    button.disabled = false;
    refreshScreen('style');
  });
}

function styleTile(style: Style, me: MeRecord, targets: Targets) {
  const { code, kind, name, gems } = style;
  const { gems: balance = 0, owned = [] } = me.perks ?? {};
  const isOwned = owned.includes(code);
  // A building may come with a skin that the player doesn't own.
  const isOn = wornOn(kind, me, targets) === code;
  const tile = el('button', 'citem');
  tile.type = 'button';
  const label = isOn ? 'Remove' : isOwned ? 'Apply' : `${gems} 💎`;
  tile.append(stylePicture(style, me, targets), el('b', null, name), el('em', null, label));
  tile.classList.toggle('on', isOn);
  tile.classList.toggle('poor', !isOn && !isOwned && balance < gems);
  tile.disabled = isOwned && !isOn && !hasTarget(style, targets);
  tile.onclick = () => (isOn || isOwned ? apply(style, isOn, targets, tile) : buy(style, tile));
  return tile;
}

function wornOn(kind: StyleKind, { perks }: MeRecord, { building, car }: Targets) {
  if (kind === 'skin') return building?.skin;
  return kind === 'carskin' ? car?.skin : perks?.avatar?.[kind];
}

async function buy({ code, name, gems }: Style, tile: HTMLButtonElement) {
  // If the player's gems aren't loaded, the server checks them.
  const { gems: balance = gems } = ZEZO.me?.perks ?? {};
  if (balance < gems) return refuse('no_gems');
  if (await ask({ title: `Buy ${name} for ${gems} gems?`, yes: 'Buy' }))
    await zezoAct('empire_cos_buy', { p_code: code }, `💎 ${name} is yours!`, tile);
}

function apply(
  { code, kind, name }: Style,
  isOn: boolean,
  { building, car }: Targets,
  tile: HTMLButtonElement,
) {
  const target = { p_x: building?.x ?? null, p_y: building?.y ?? null, p_car: car?.id ?? null };
  const args = { p_kind: kind, p_code: isOn ? null : code, ...target };
  return zezoAct('empire_cos_apply', args, isOn ? 'Removed' : `✨ ${name} on!`, tile);
}
