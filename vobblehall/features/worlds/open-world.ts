import { part } from '../../core/parts.ts';
import { WORLDS, type World } from '../../map/frame/layers.ts';
import { tileCard, zezoDraw } from '../../map/showing.ts';
import { addWorld, type WorldRecord } from '../../map/worlds.ts';
import { waiting } from '../../panel/when-opened.ts';
import { worldCards } from '../land/world-cards.ts';

/** How a world looks: a file that comes with the first flight there. */
interface Sights {
  /** Draws the world in each frame. */
  map: World['map'];
  standing?: World['standing'];
  /** Paints during the flight what the first frame needs. */
  prepare?(): unknown;
  /** Fills the card of the selected plot. */
  card?(card: HTMLElement): void;
}

/** In milliseconds: what hasn't arrived with the flight is asked for again so often, as the map shows nothing without it. */
const AGAIN = 10_000;

const SKY = '#d8ebf6';

/** Opens a world to everybody. Its record may tell something else whenever it is asked, such as how large the world is. */
export function openWorld(
  record: WorldRecord,
  load: () => Promise<Sights>,
  more: Omit<World, 'map' | 'standing'> = {},
) {
  const sights = part(load);
  let askedAt = Number.NEGATIVE_INFINITY;
  const map: World['map'] = (surface, view) => {
    if (sights.here) return sights.here.map(surface, view);
    // Else the map before would still be seen, below more and more clouds.
    surface.fillStyle = SKY;
    surface.fillRect(view.left, view.top, view.right - view.left, view.bottom - view.top);
    if (performance.now() - askedAt > AGAIN) void bringSights();
  };
  const standing = () => sights.here?.standing?.() ?? [];
  WORLDS.set(record.number, Object.assign(more, { map, standing }));
  worldCards.set(record.number, (card) => {
    if (!sights.here) card.append(waiting());
    sights.show(({ card: fill }) => fill?.(card), tileCard);
  });
  const arrive = async ({ prepare }: Sights) => {
    await prepare?.();
    zezoDraw();
  };
  const bringSights = () => {
    askedAt = performance.now();
    return sights.use(arrive);
  };
  const { load: read } = record;
  addWorld(Object.assign(record, { load: () => Promise.all([read?.(), bringSights()]) }));
}
