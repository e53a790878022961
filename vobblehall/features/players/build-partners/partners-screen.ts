import { verified } from '../../../core/player.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { playerField } from '../social/player-field.ts';
import { PT, readPartners, setPartner } from './partners.ts';

export function screen(body: HTMLElement) {
  if (!verified()) return;
  showPartners(v3Box(body, '👷 Build partners', 'cbuilders'));
  readPartners().then((isNew) => isNew && refreshScreen('hood'));
}

function showPartners(box: HTMLElement) {
  const rules =
    'A build partner may build on your empty plots: they pay, the building and its rent are yours. Roads are free, so you can plan streets together.';
  box.append(el('p', null, rules));
  playerField(box, {
    hint: 'Player name',
    text: 'Add partner',
    go: (player, button) => setPartner(player, true, button),
  });

  const { partners, of } = PT;
  if (partners.length) box.append(el('b', null, 'Your partners:'));
  for (const handle of partners) {
    const row = el('div', 'cpartner');
    row.append(el('span', null, `👷 ${handle}`));
    v3Btn(row, 'Remove', (button) => setPartner(handle, false, button), 'ghost');
    box.append(row);
  }
  if (of.length)
    box.append(
      el('p', null, `You may build for: ${of.join(', ')}. Tap one of their empty plots on the map.`),
    );
  if (!partners.length && !of.length) box.append(el('p', null, 'No build partners yet.'));
}
