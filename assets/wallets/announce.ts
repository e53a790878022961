import type { WalletProvider } from '../../vobblehall/shared/wallet-provider.ts';

const shackle = '<path d="M9 10V8a3 3 0 0 1 6 0v2" fill="none" stroke="#fff" stroke-width="1.6"/>';
const picture = (more = '') =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24"><rect width="24" height="24" rx="6" fill="#e84142"/>${more}<rect x="6" y="10" width="12" height="8" rx="2" fill="#fff"/></svg>`;

/** The Tessel wallet in the app's frame and in the browser. Pages tell them apart by `uuid`. */
const looks = {
  frame: { uuid: 'c1f6b3d0-8f0e-4c57-9d1b-6d2f7a5e0b41', icon: picture() },
  browser: { uuid: '5a7e9c24-31bd-4f86-a0c8-e97b1d3f6c02', icon: picture(shackle) },
};

/** Announces the Tessel wallet to scripts that list wallets (EIP-6963). */
export function announce(provider: WalletProvider, as: keyof typeof looks) {
  const { uuid, icon } = looks[as];
  const info = Object.freeze({
    uuid,
    name: 'KORLAN Tessel Wallet',
    rdns: SETTINGS.tesselWallet,
    icon: `data:image/svg+xml,${encodeURIComponent(icon)}`,
  });
  const detail = Object.freeze({ info, provider });
  const tell = () => window.dispatchEvent(new CustomEvent('eip6963:announceProvider', { detail }));
  window.addEventListener('eip6963:requestProvider', tell);
  tell();
}
