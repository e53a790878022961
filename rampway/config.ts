const { chainNetwork, chainId, chainRpc, chainExplorer, korlToken, nftMarket, prizeVault } = SETTINGS;

/** The launch site's chain and contracts, as the game's payments, deeds and prizes read them. */
export const launchSite = {
  network: chainNetwork,
  chainId,
  rpc: chainRpc,
  explorer: chainExplorer,
  korlNew: korlToken,
  nftMarket,
  vault: prizeVault,
};

window.RAMPWAY_CONFIG = launchSite;
