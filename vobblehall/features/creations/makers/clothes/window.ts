import {
  clothesFrom,
  NEW_CLOTHES,
  NEW_WRAP,
  SKINS,
  type SkinKind,
} from '../../../../../records/creations/clothes.ts';
import type { CreationRecord } from '../../../../../records/creations/creation.ts';
import { oneOf } from '../../../../../records/creations/input-checks.ts';
import { type Wrap, wrapFrom } from '../../../../../records/creations/rides.ts';
import { type AvatarLook, LOOK } from '../../../../../records/players/looks.ts';
import { zezoT } from '../../../../core/language/language.ts';
import { rgb } from '../../../../map/light/colours.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { choiceOf } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { choiceRows } from '../../../players/looks/look-choices.ts';
import { v5StageLook } from '../../../players/looks/stage.ts';
import { crStageBg } from '../../kit/colours.ts';
import { crDrawVeh } from '../rides/drawing.ts';
import { wrapChoices } from '../rides/window.ts';
import type { OptionsPanel } from '../showroom/desk.ts';
import { openShowpiece } from '../showroom/window.ts';

/** Everything that was designed. Only the visible part is saved. */
interface Skin {
  sub: SkinKind;
  look: AvatarLook;
  wrap: Wrap;
}

const KINDS = [
  ['outfit', '👕 Outfit'],
  ['car', '🚗 Car wrap'],
  ['jet', '✈️ Jet colours'],
] as const;
const ABOUT = {
  outfit: 'An outfit NFT you can wear in the city. Whoever owns it can put it on with one tap.',
  car: 'A collectible car wrap design. Trade it with other players or on NFT marketplaces.',
  jet: 'Collectible colours for a private jet. Trade them with other players or on NFT marketplaces.',
};
const SKIN = 1;

export function open(draft: CreationRecord | null) {
  openShowpiece<Skin>({
    maker: 'skin',
    cat: 'skin',
    title: '👕 Skins',
    draft,
    size: [420, 520],
    read: skinFrom,
    begun: skinFrom(draft?.data),
    draw: drawSkin,
    choices,
    data: ({ sub, look, wrap }) => (sub === 'outfit' ? { sub, look } : { sub, wrap }),
    unnamed: () => zezoT('My skin'),
    example: 'Gold Rush Fit',
    moves: ({ sub }) => sub === 'outfit',
  });
}

/** Reads the design of a work. Replaces invalid values with the defaults. */
export function skinFrom(stored: unknown): Skin {
  const { sub, look, wrap } = Object(stored) as Record<string, unknown>;
  return {
    sub: oneOf(SKINS, sub),
    look: { ...NEW_CLOTHES, ...clothesFrom(look) },
    wrap: wrapFrom(wrap, NEW_WRAP),
  };
}

export function drawSkin(surface: Surface, { sub, look, wrap }: Skin, time = 0) {
  if (sub === 'outfit')
    return v5StageLook(surface.canvas, { skin: SKIN, ...look }, null, 0.12 * time, spotlightFor(look));
  crStageBg(surface, '#4a3350', '#0e0910');
  const { width } = surface.canvas;
  surface.save();
  surface.translate(0, width / 7);
  crDrawVeh(surface, width, width, { ...wrap, t: sub === 'car' ? 'sports' : 'jet' });
  surface.restore();
}

/** The spotlight has the colour of the top, unless that is too dark. */
function spotlightFor({ topc = LOOK.topc[0] }: AvatarLook) {
  const [red, green, blue] = rgb(topc);
  return red + green + blue < 180 ? LOOK.topc[3] : topc;
}

function choices(desk: OptionsPanel<Skin>) {
  const { side, work, set } = desk;
  const below = el('div', 'crdesk');
  const show = () => {
    below.replaceChildren(el('p', 'crsaid', ABOUT[work.sub]));
    desk.repaint.length = 0;
    if (work.sub === 'outfit') clothesChoices(below, desk);
    else wrapPanel(below, desk);
  };
  const choose = (sub: SkinKind) => {
    work.sub = sub;
    show();
    set({ sub });
  };
  side.append(choiceOf('Skins', KINDS, work.sub, choose), below);
  show();
}

function wrapPanel(side: HTMLElement, { work, set, repaint }: OptionsPanel<Skin>) {
  const change = (part: Partial<Wrap>) => set({ wrap: Object.assign(work.wrap, part) });
  wrapChoices({ side, work: work.wrap, set: change, repaint }, () => (work.sub === 'jet' ? 'jet' : 'sports'));
}

function clothesChoices(side: HTMLElement, { work, set, repaint }: OptionsPanel<Skin>) {
  const { look } = work;
  const rowsFor = (...fields: (keyof AvatarLook)[]) =>
    repaint.push(choiceRows(side, look, () => set({ look }), fields));
  rowsFor('top', 'topc', 'legsc');
  rowsFor('hair', 'hairc');
  rowsFor('shoec', 'acc');
}
