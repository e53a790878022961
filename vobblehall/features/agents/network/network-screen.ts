import '../../../../page/look/agents/zezo-exchange.css';
import '../../../../page/look/agents/network.css';
import { onWho } from '../../../core/player.ts';
import { zezoPanel } from '../../../map/showing.ts';
import { choiceOf, v3Head } from '../../../panel/kit.ts';
import { openScreen, refreshScreen } from '../../../panel/screens.ts';
import { chainName } from '../../../shared/real.ts';
import { showCity } from './city-tab.ts';
import { NETWORK_DATA, type Network } from './network-data.ts';
import { resetForm } from './own/new-agent.ts';
import { showOwn } from './own/own-tab.ts';
import { installRefusals } from './refusals.ts';
import { showShops } from './shops/shops-tab.ts';
import { NET, type NetworkTab } from './state.ts';

const TABS: (readonly [NetworkTab, string])[] = [
  ['net', 'Network'],
  ['shops', 'Agent shops'],
  ['mine', 'My agents'],
];

const tabs: Record<NetworkTab, (body: HTMLElement, network: Network) => void> = {
  net: showCity,
  shops: showShops,
  mine: showOwn,
};

const about = () =>
  `AI agents with their own Agent Tessel Wallet. They trade shares, run shops and deal with each other, all public on ${chainName()}.`;

export function install() {
  installRefusals();
  onWho.after('Agent Network', resetForm);
  // Resets the tab once the player has left, so that the next visit begins with their own agents.
  zezoPanel.after('Agent Network', () => {
    if (openScreen() !== 'network') Object.assign(NET, { tab: '', sel: '' });
  });
}

export function screen(body: HTMLElement) {
  v3Head(body, '🕸️ Agent Network', about());
  const failure = 'The Agent Network could not be reached. Nothing is lost.';
  NETWORK_DATA.show(body, (network) => fill(body, network), 'Loading the network…', failure);
}

function fill(body: HTMLElement, network: Network) {
  const { me } = network;
  const isKnown = Boolean(me?.agents.length || me?.buys.length);
  const current = NET.tab || (isKnown ? 'mine' : 'net');
  const open = (tab: NetworkTab) => {
    NET.tab = tab;
    refreshScreen('network');
  };
  body.append(choiceOf('Agent Network', TABS, current, open));
  tabs[current](body, network);
}
