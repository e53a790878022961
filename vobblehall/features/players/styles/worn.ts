import { styleOf } from '../../../../records/players/name-styles.ts';
import { verified } from '../../../core/player.ts';
import { redrawLabels } from '../../../map/labels/labels.ts';
import { nameStyle, v3NameCol } from '../../../map/labels/owner-names.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { person } from '../../../map/street-life/person.ts';
import { townRead } from '../../../map/sync/town-news.ts';
import { V3 } from '../../../map/town.ts';
import { wornBy } from '../looks/looks.ts';
import { coloursOf } from './name-colours.ts';

let lastShown = '';

export function install() {
  globalThis.__zezoStyle = () => (verified() ? styleOf(wornBy(myKey()) ?? {}) : null);
  // With a hat, the player's own figure needs no other mark.
  person.wrap('hats', (inner) => (surface, x, y, figure) => {
    const marked = figure.isMe && wornBy(figure.name)?.hat ? { ...figure, isMe: false } : figure;
    inner(surface, x, y, marked);
  });
  townRead.after('name colours', () => {
    const worn = JSON.stringify(
      Object.entries(V3.av).map(([player, { color, name }]) => [player, color, name]),
    );
    if (worn !== lastShown) redrawLabels();
    lastShown = worn;
  });
  // Most colours can't be read on the red box of the player's own name. It gets a red dot instead.
  nameStyle.wrap('name colours', (inner) => (owner) => {
    const style = inner(owner);
    const { handle } = owner;
    const isOwn = handle.toLowerCase() === myKey() && coloursOf(wornBy(handle));
    return isOwn && style.box ? { dot: style.box, ...style } : style;
  });
  v3NameCol.wrap('name colours', (inner) => (handle, surface, x, width) => {
    const colours = coloursOf(wornBy(handle));
    if (!colours) return inner(handle, surface, x, width);
    if (colours.length === 1) return colours[0] as string;
    const across = surface.createLinearGradient(x - width / 2, 0, x + width / 2, 0);
    for (const [index, colour] of colours.entries())
      across.addColorStop(index / (colours.length - 1), colour);
    return across;
  });
}
