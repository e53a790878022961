import type { WalletProvider } from './wallet-provider.ts';

/** The platform's app that may contain this page. It confirms transactions with the player, and signs them. */
interface FrameHost {
  provider(page: Window): WalletProvider;
}

/** Undefined unless that app shows the page. */
export function frameHost(): FrameHost | undefined {
  try {
    if (window.parent !== window) return (window.parent as { __korlIOSHost?: FrameHost }).__korlIOSHost;
  } catch {
    // Browsers block access to a parent page from another origin.
  }
}
