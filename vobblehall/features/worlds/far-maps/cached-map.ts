import type { FarMap } from '../../../../records/worlds/far-maps/layout.ts';
import type { Moving } from '../../../map/buildings/moving-layer.ts';
import { paintObjects, type StaticObject, staticObjectLayer } from '../../../map/buildings/static-objects.ts';
import { type Bounds, cachedLayer } from '../../../map/pictures/cached-layer.ts';
import { groundChanged } from '../../../map/pictures/ground-key.ts';
import { roughPicture } from '../../../map/pictures/rough-picture.ts';
import type { Surface } from '../../../map/shapes/paint.ts';
import type { View } from '../../../map/view/view.ts';
import { goodsChanged, xLoad } from '../../players/shop/korl-goods.ts';
import { byDepth, visibleMovers } from '../rotatable-grid.ts';
import { onSpritesLoaded } from '../sprites-loaded.ts';
import { buildings } from './buildings.ts';
import { CORNERS } from './places.ts';
import { saleSigns } from './sale-signs.ts';
import { xMapNow } from './state.ts';

const [[, top], [right], [, bottom], [left]] = CORNERS;
/** The rough placeholder leaves out smaller objects. */
const MIN_ROUGH_HEIGHT = 100;
/** The height of towers above the far edge, in world pixels. */
const MAX_HEIGHT = 300;

interface Look {
  paintGround(surface: Surface, part: Bounds): void;
  /** Objects that are always there, whatever players build. */
  scenery(): StaticObject[];
  landmarks(): StaticObject[];
}

/** Caches everything that doesn't move on a far map, until a player builds something there. */
export function cachedMap(map: FarMap, { paintGround, scenery, landmarks }: Look) {
  let cachedScenery: StaticObject[] | undefined;
  let all: readonly StaticObject[] | undefined;

  function staticObjects() {
    cachedScenery ??= scenery();
    all ??= [...cachedScenery, ...buildings(map), ...landmarks(), ...saleSigns(map)].sort(byDepth);
    return all;
  }

  const rough = roughPicture({ left, top: top - MAX_HEIGHT, right, bottom }, 0.35, (surface, part) => {
    paintGround(surface, part);
    const large = staticObjects().filter(({ tall }) => tall >= MIN_ROUGH_HEIGHT);
    paintObjects(surface, part, large);
  });
  const drawGround = cachedLayer(paintGround, paintGround);
  const drawStanding = staticObjectLayer(staticObjects, rough.draw);

  function repaint() {
    all = undefined;
    if (xMapNow() === map) groundChanged();
  }

  return {
    standing: staticObjects,
    install() {
      goodsChanged.after(map, repaint);
      onSpritesLoaded(map, repaint);
    },
    async prepare() {
      await xLoad().catch(() => {});
      rough.ready();
    },
    layGround: drawGround,
    layStanding: (surface: Surface, view: View, movers: Moving[]) =>
      drawStanding(surface, view, visibleMovers(view, movers)),
  };
}
