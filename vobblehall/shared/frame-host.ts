import type { WalletProvider } from './wallet-provider.ts';

/** The platform's home-screen app around this page. It shows every approval, and signs outside of the page. */
export interface FrameHost {
  provider(page: Window): WalletProvider;
}

/** None outside of that app's frame. */
export function frameHost(): FrameHost | undefined {
  try {
    if (window.parent !== window) return (window.parent as { __korlIOSHost?: FrameHost }).__korlIOSHost;
  } catch {
    // A page from elsewhere lies around this one, and may not be looked into.
  }
}
