import { type MeetingPoint, SPOTS } from '../../../../records/meeting-points.ts';
import { zezoT } from '../../../core/language/language.ts';
import { UPRIGHT } from '../../../map/frame/layers.ts';
import { drawLabel, type Label } from '../../../map/labels/labels.ts';
import { tileAt } from '../../../map/plots/grid.ts';
import { IH } from '../../../map/shapes/bulk.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import { type Plot, ZEZO } from '../../../map/state.ts';
import { GP } from '../../../map/view/projection.ts';
import { isVisible, type View } from '../../../map/view/view.ts';
import { PLACES } from '../../land/landmarks/registry.ts';

/** The zoom from which the signs are shown. */
const MIN_ZOOM = 0.7;
/** The least height of a sign above the ground, in world pixels. */
const MIN_HEIGHT = 30;

export function install() {
  for (const { icon, name, line, stands } of SPOTS)
    if (stands)
      PLACES.set(stands.item, {
        title: `${icon} ${name}`,
        sub: line,
        tab: 'hood',
        text: 'A good place to meet: wave or say something, and everybody on the map sees it.',
        btn: [
          { icon: '🏘️', title: 'Neighbours', line: 'And other places to meet', target: 'hood' },
          { icon: '💬', title: 'Zezo chat', line: 'Talk to everybody', target: 'soc:chat' },
        ],
      });
  // Draws the selected place first, so that other signs can't take its room.
  UPRIGHT.ownName.after('chosen meeting point', (surface, view) => {
    const { sel } = ZEZO;
    const chosen = sel && SPOTS.find((spot) => isAt(sel, spot.stands ?? spot));
    if (chosen) nameSpot(surface, view, chosen);
  });
  // Before the names of owners, which would take their room.
  UPRIGHT.placeNames.after('meeting points', (surface, view) => {
    for (const spot of SPOTS) nameSpot(surface, view, spot);
  });
}

function isAt(one: Plot, other: Plot) {
  return one.x === other.x && one.y === other.y;
}

function nameSpot(surface: Surface, view: View, spot: MeetingPoint) {
  if (ZEZO.nolab || view.zoom < MIN_ZOOM) return;
  const { x: column, y: row } = spot.stands ?? spot;
  const [x, y] = GP(column, row);
  if (!isVisible(view, x, y)) return;
  const height = Math.max(MIN_HEIGHT, (IH.get(tileAt(column, row)?.item ?? '') ?? 0) + 8);
  const text = `${spot.icon} ${zezoT(spot.name).toUpperCase()}`;
  const lift = 2 * Math.sin(1.5 * view.seconds + column);
  const sign: Label = {
    text,
    names: text,
    font: '800 10px "DM Sans", sans-serif',
    ink: '#fff',
    box: 'rgba(124,58,237,.92)',
    points: true,
    plot: { x: column, y: row },
  };
  // If there is another sign, tries one line higher.
  if (!drawLabel(surface, sign, x, y - height, lift))
    drawLabel(surface, sign, x, y - height - 20 / view.zoom, lift);
}
