import { part } from '../../core/parts.ts';
import { WORLDS, type World } from '../../map/frame/layers.ts';
import { tileCard, zezoDraw } from '../../map/showing.ts';
import { addWorld, type WorldRecord } from '../../map/worlds.ts';
import { placeholder } from '../../panel/when-opened.ts';
import { worldCards } from '../land/world-cards.ts';

/** The module that draws a world. Loaded during the first flight there. */
interface WorldModule {
  map: World['map'];
  standing?: World['standing'];
  /** Paints what the first frame needs, during the flight. */
  prepare?(): unknown;
  card?(card: HTMLElement): void;
}

/** Milliseconds between attempts to load the module. The map is empty without it. */
const RETRY_DELAY_MS = 10_000;

const SKY = '#d8ebf6';

/** Adds a world to the game. The record may have getters, such as for a size that changes. */
export function openWorld(
  record: WorldRecord,
  load: () => Promise<WorldModule>,
  more: Omit<World, 'map' | 'standing'> = {},
) {
  const sights = part(load);
  let requestedAt = Number.NEGATIVE_INFINITY;
  const map: World['map'] = (surface, view) => {
    if (sights.loaded) return sights.loaded.map(surface, view);
    // Clears the last frame, as clouds would pile up on it.
    surface.fillStyle = SKY;
    surface.fillRect(view.left, view.top, view.right - view.left, view.bottom - view.top);
    if (performance.now() - requestedAt > RETRY_DELAY_MS) void loadModule();
  };
  const standing = () => sights.loaded?.standing?.() ?? [];
  WORLDS.set(record.number, Object.assign(more, { map, standing }));
  worldCards.set(record.number, (card) => {
    if (!sights.loaded) card.append(placeholder());
    sights.show(({ card: fill }) => fill?.(card), tileCard);
  });
  const arrive = async ({ prepare }: WorldModule) => {
    await prepare?.();
    zezoDraw();
  };
  const loadModule = () => {
    requestedAt = performance.now();
    return sights.use(arrive);
  };
  const { load: read } = record;
  addWorld(Object.assign(record, { load: () => Promise.all([read?.(), loadModule()]) }));
}
