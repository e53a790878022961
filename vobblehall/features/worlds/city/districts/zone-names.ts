import { SPECIAL, zoneXY } from '../../../../../records/plots.ts';
import { zezoT } from '../../../../core/language/language.ts';
import { toast } from '../../../../core/message.ts';
import { UPRIGHT } from '../../../../map/frame/layers.ts';
import { putPlaceName } from '../../../../map/labels/district-names.ts';
import { TH } from '../../../../map/plots/grid.ts';
import { ZEZO } from '../../../../map/state.ts';
import { GP } from '../../../../map/view/projection.ts';
import { ruleOf } from '../../../land/zone-rules.ts';

/** The names of the districts, written over them where no other name stands. */
export function install() {
  UPRIGHT.v4Labels.after('names of the districts', (surface) => {
    if (ZEZO.nolab) return;
    for (const [text, x, y] of ZNAME) {
      const [left, top] = GP(x, y);
      // Some have a card of their own on each of their plots. Of the others, the name tells what is different there.
      const answer = SPECIAL.includes(zoneXY(x, y))
        ? { plot: { x, y } }
        : { open: () => toast(ruleOf({ x, y }) ?? '') };
      putPlaceName(surface, zezoT(text), [left, top + 2.4 * TH], answer);
    }
  });
}

/** Each with the plot that it stands at. */
const ZNAME = [
  ['THE HARBOR', 60, 36],
  ['DIVO HILLS', 3, 27],
  ['KORL ZEZO AIRPORT', 8, 69],
  ['LAKE PARK', 11, 11],
  ['DIVO STADIUM', 35, 62],
  ['INDUSTRIAL ZONE · FACTORIES', 19, 59],
  ['INDUSTRIAL PARK · FACTORIES', 27, 75],
  ['SOUTH SIDE', 51, 59],
  ['THE SUBURBS · BUILD YOUR HOUSE', 35, 11],
] as const;
