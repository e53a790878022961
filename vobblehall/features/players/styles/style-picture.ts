import type { MeRecord, PlotTile } from '../../../../records/city.ts';
import { isDesigned } from '../../../../records/houses/painted-houses.ts';
import type { Avatar, Style } from '../../../../records/town.ts';
import { DAYENV, inLight } from '../../../map/light/light.ts';
import { skinCv } from '../../../map/pictures/skins.ts';
import { SPR, sprPage } from '../../../map/pictures/sprites.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { el } from '../../../shared/elements.ts';
import { carIco } from '../../garage/vehicles.ts';
import { lotPicture } from '../../land/lot-picture.ts';
import { drawDressed } from '../looks/dressed.ts';
import { NAME_COLOURS } from './name-colours.ts';

/** What skins and paint apply to: the selected building, and the first car. */
export interface Targets {
  building: PlotTile | null;
  car: NonNullable<MeRecord['garage']>[number] | null;
}

const [WIDTH, HEIGHT] = [300, 216];

const paintings = new WeakMap<Element, () => void>();

/** Returns a preview of a style, on the player or on their building, car or name. */
export function stylePicture(style: Style, me: MeRecord, targets: Targets) {
  const picture = el('canvas');
  Object.assign(picture, { width: WIDTH, height: HEIGHT });
  const surface = picture.getContext('2d') as Surface;
  surface.imageSmoothingQuality = 'high';
  const paint = () => {
    surface.resetTransform();
    surface.clearRect(0, 0, WIDTH, HEIGHT);
    draw(surface, style, me, targets);
  };
  paint();
  paintings.set(picture, paint);
  return picture;
}

export function repaintStyles() {
  for (const picture of document.querySelectorAll('.cstyles canvas')) paintings.get(picture)?.();
}

function draw(
  surface: Surface,
  { code, kind }: Style,
  { handle, perks }: MeRecord,
  { building, car }: Targets,
) {
  if (kind === 'skin' && building && isDesigned({ code: building.item ?? '' }))
    drawFilling(surface, lotPicture({ ...building, skin: code }));
  else if (kind === 'skin') drawPainted(surface, building?.item ?? 'ck_family', code);
  else if (kind === 'carskin') drawPainted(surface, carIco(car?.model ?? 'hatch'), code);
  else if (kind === 'name') drawName(surface, handle, code);
  else drawPlayer(surface, { ...perks?.avatar, [kind]: code }, kind === 'hat');
}

function drawPainted(surface: Surface, code: string, skin: string) {
  const sprite = SPR.m.get(code);
  // Until the page for the day is loaded, the night's picture or a small one stands in.
  if (sprite) void sprPage(sprite.p, 'd');
  const picture = skinCv(code, skin, 'd');
  if (picture) drawFilling(surface, picture);
}

function drawFilling(surface: Surface, picture: HTMLCanvasElement | HTMLImageElement) {
  const scale = Math.min((WIDTH - 12) / picture.width, (HEIGHT - 8) / picture.height);
  const [width, height] = [picture.width * scale, picture.height * scale];
  surface.drawImage(picture, (WIDTH - width) / 2, HEIGHT - height, width, height);
}

/** Draws the player. For a hat, zooms in on the upper part of the figure. */
function drawPlayer(surface: Surface, worn: Avatar, wearsHat: boolean) {
  const scale = wearsHat ? 3.7 : 2.65;
  surface.setTransform(scale, 0, 0, scale, WIDTH / 2, wearsHat ? 81 * scale : HEIGHT - 8);
  inLight(DAYENV, () => drawDressed(surface, worn, 'near', 0, 0, 1));
}

function drawName(surface: Surface, name: string, code: string) {
  const colours = NAME_COLOURS.get(code) ?? ['#fff'];
  surface.font = '700 44px "DM Sans", sans-serif';
  const width = Math.min(surface.measureText(name).width, WIDTH - 48);
  surface.fillStyle = 'rgba(15,6,9,.8)';
  surface.beginPath();
  surface.roundRect((WIDTH - width) / 2 - 20, HEIGHT / 2 - 38, width + 40, 76, 18);
  surface.fill();
  const ink = surface.createLinearGradient((WIDTH - width) / 2, 0, (WIDTH + width) / 2, 0);
  for (const [index, colour] of colours.entries())
    ink.addColorStop(index / Math.max(1, colours.length - 1), colour);
  surface.fillStyle = ink;
  surface.textAlign = 'center';
  surface.textBaseline = 'middle';
  surface.fillText(name, WIDTH / 2, HEIGHT / 2 + 2, width);
}
