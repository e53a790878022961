import { nameLooks } from '../../../../records/players/name-styles.ts';
import { nameStyle } from '../../../map/labels/owner-names.ts';
import { wornBy } from '../looks/looks.ts';

export function install() {
  nameStyle.wrap('badges', (inner) => (owner) => {
    const badge = nameLooks.get(wornBy(owner.handle)?.badge ?? '');
    const style = inner(owner);
    return badge ? { ...style, before: `${badge} ${style.before ?? ''}` } : style;
  });
}
