import { verified } from '../../../core/player.ts';
import { CERR } from '../../../map/sync/action-errors.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { hoodPanel, waysToNeighbour } from '../neighbours/hood.ts';
import { playerField } from '../social/player-field.ts';
import { wayTo } from '../social/player-row.ts';
import { isAmong, PT, readPartners, setPartner } from './partners.ts';

/** On the neighbours' screen: who may build on the player's land. */
export function install() {
  hoodPanel.after('build partners', (body) => {
    if (!verified()) return;
    showPartners(v3Box(body, '👷 Build partners'));
    readPartners().then((isNew) => isNew && refreshScreen('hood'));
  });
  waysToNeighbour.after('build partners', (ways, { h }) => {
    const isPartner = isAmong(PT.partners, h);
    // Neighbours who came with the city keep to their own land.
    if (!isPartner && !isAmong(PT.near, h)) return;
    const title = isPartner ? 'Remove as build partner' : `Let ${h} build on your empty plots`;
    wayTo(ways, isPartner ? '✓👷' : '👷', title, (button) => setPartner(h, !isPartner, button));
  });
  Object.assign(CERR, {
    not_partner: 'You are not a build partner of this player.',
    max_partners: 'You have 10 build partners already. Remove one first.',
    friend_level: "The owner's empire level is too low for that building.",
    friend_plot_sold: 'This plot is for sale right now.',
    friend_shop_plot: "This plot is kept for the owner's first shop. Build a shop here, or use another plot.",
  });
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
