import '../../../../page/look/houses/houses.css';
import { type HouseDesign, SIDE, storeysOf } from '../../../../records/houses/house-design.ts';
import type { LakesLotState } from '../../../../records/worlds/lakes/lakes.ts';
import { LAKE, type LakesLot, LOTS, LS } from '../../../../records/worlds/lakes/layout.ts';
import { DAYENV, inLight } from '../../../map/light/light.ts';
import { pictureArrived } from '../../../map/pictures/sprites.ts';
import { TH, TW } from '../../../map/plots/grid.ts';
import { showKorlFold } from '../../../panel/about-korl.ts';
import { coins } from '../../../panel/coins.ts';
import { disableFor } from '../../../panel/disabled-button.ts';
import { showFailure, v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { firstHouseCost } from '../../houses/builder/first-house.ts';
import { STOREY } from '../../houses/drawing/grid.ts';
import { lkHouse } from '../../houses/drawing/house.ts';
import { figure } from '../../land/card.ts';
import { showPlot } from '../../land/show-plot.ts';
import { mapHint } from '../../money/earning/map-hint.ts';
import { showHelp } from './lakes-screen.ts';
import { lookInside } from './looking.ts';
import { LK, lkData, lkEditor, lkLoad, middleOfLot, whyNoLot } from './state.ts';

export function install() {
  pictureArrived.after('houses in the panel', () => refreshScreen('lakehouse'));
}

/** Shows the player's houses at Korl Lakes, and offers another lot. */
export function screen(body: HTMLElement) {
  v3Head(body, '🏡 Your Lakes house', 'A big lot by the lake, for a house that you draw yourself');
  const { d } = LK;
  if (!d) return showComing(body);
  lkLoad().catch(() => {});
  const own = d.lots.filter(({ mine }) => mine);
  for (const lot of own) showHouse(body, lot);
  mapHint(body, 'lake');
  offerLot(body, own.length > 0);
  if (!own.length) showHelp(body);
}

function showComing(body: HTMLElement) {
  const place = el('div', 'cwait');
  body.append(place);
  lkLoad().then(
    () => refreshScreen('lakehouse'),
    () => {
      if (!place.isConnected) return;
      place.remove();
      showFailure(body, 'The houses could not be loaded.', () => refreshScreen('lakehouse'));
    },
  );
}

function showHouse(body: HTMLElement, { id, design, spent }: LakesLotState) {
  const box = v3Box(body, `Lot ${id}`, 'chome');
  if (design) box.append(pictureOf(design));
  const text = design ? `${coins(spent)} built` : 'It is yours and still empty: draw the first room.';
  const row = el('div', 'crow');
  v3Btn(row, design ? '🔨 Build' : '🔨 Draw your house', () => lkEditor(id));
  if (design) v3Btn(row, '👀 Look inside', () => lookInside(id), 'ghost');
  box.append(el('p', null, text), row);
}

/** The distance from the lake in cells. Lots whose front is hidden count as farther away. */
function awayOf({ u0, v0, face }: LakesLot) {
  const away = Math.hypot(u0 + LS / 2 - LAKE.u, v0 + LS / 2 - LAKE.v);
  return face === 's' || face === 'e' ? away : away + 4;
}

/** Offers the free lot closest to the lake. Newcomers also see the finest house. */
function offerLot(body: HTMLElement, hasHouse: boolean) {
  const { lots = [], price, usd } = LK.d ?? {};
  const [free] = LOTS.filter(({ id }) => !lkData(id)).sort((one, other) => awayOf(one) - awayOf(other));
  if (!free) return;
  const box = v3Box(body, hasHouse ? 'Another lot' : 'Live by the lake', hasHouse ? 'chome' : 'chome awning');
  const [finest] = lots.filter(({ design }) => design).sort((one, other) => other.spent - one.spent);
  if (!hasHouse && finest?.design) box.append(pictureOf(finest.design));
  const about = price && usd && `(about $${pts(price * usd)})`;
  if (about) box.append(el('p', null, `A lot of 10 × 10 plots costs ${pts(price)} $KORL ${about}, once.`));
  figure(box, 'A small house on it:', coins(firstHouseCost()));
  const row = el('div', 'crow');
  const choose = () => {
    const middle = middleOfLot(free);
    showPlot({ x: Math.floor(middle.x), y: Math.floor(middle.y) }, { zoom: 0.6, middle });
  };
  disableFor(v3Btn(row, '🔑 Choose a lot', choose, hasHouse ? 'ghost' : undefined), whyNoLot());
  box.append(row);
  showKorlFold(box);
}

const [WIDTH, HEIGHT] = [640, 400];

function pictureOf(design: HouseDesign) {
  const picture = el('canvas');
  Object.assign(picture, { width: WIDTH, height: HEIGHT });
  const surface = picture.getContext('2d');
  if (!surface) return picture;
  const height = SIDE * TH + STOREY * storeysOf(design).length;
  const zoom = Math.min(WIDTH / (SIDE * TW), HEIGHT / height);
  surface.translate(WIDTH / 2, HEIGHT - zoom * SIDE * TH);
  surface.scale(zoom, zoom);
  inLight(DAYENV, () => lkHouse(surface, design));
  return picture;
}
