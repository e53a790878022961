import type { themes } from '../assets/look/themes.ts';
import type { referrals } from '../assets/referrals.ts';
import type { launchSite } from '../rampway/config.ts';
import type { PayWith } from '../rampway/pay/pay-with.module.ts';
import type { NameStyle } from '../records/players/name-styles.ts';
import type { PublicSettings } from '../settings.ts';
import type { Badges } from '../vobblehall/core/badges/badges.ts';
import type { zezoT as told } from '../vobblehall/core/language/language.ts';
import type { zezoNotify as notify } from '../vobblehall/core/notices.ts';
import type { netApi } from '../vobblehall/features/agents/network/network.ts';
import type { agentStalls, agentWalkers } from '../vobblehall/features/agents/on-the-map/street.ts';
import type { WorkTab } from '../vobblehall/features/agents/work/state.ts';
import type { hotelOpen, isHotel } from '../vobblehall/features/hotel/entrances.ts';
import type { korl3d } from '../vobblehall/features/houses/build-in-3d/korl-3d.ts';
import type { FishingSpot } from '../vobblehall/features/land/boxes/fishing-box.ts';
import type { FOOD, fLoad } from '../vobblehall/features/leisure/food.ts';
import type { tradeWith } from '../vobblehall/features/markets/trades/trade-window.ts';
import type { bellInfo } from '../vobblehall/features/trading/mood/opening-bell.ts';
import type { VIL } from '../vobblehall/features/worlds/village/state.ts';
import type { timeCopying, timeGround } from '../vobblehall/map/ground/whole-ground.ts';
import type { pageApi } from '../vobblehall/map/page-api.ts';
import type { City } from '../vobblehall/map/state.ts';
import type { Bridge } from '../vobblehall/phone/bridge.ts';
import type { zezoWallet as phoneWallet } from '../vobblehall/phone/wallet/provider.ts';
import type { settings, ZezoSettings } from '../vobblehall/shared/settings.ts';
import type { WalletProvider } from '../vobblehall/shared/wallet-provider.ts';
import type { testWallet as playWallet } from '../vobblehall/test-wallet/provider.ts';
import type { accounts } from '../vobblehall/widgets/accounts.ts';

/** Globals that the page's scripts share. Each script is a bundle of its own, so they can't share modules. */
declare global {
  /** Public settings, which the server writes into the page. */
  var SETTINGS: PublicSettings;
  var korlRef: typeof referrals;
  var korlTheme: typeof themes;
  /** Chain and contracts of the launch site. */
  var RAMPWAY_CONFIG: typeof launchSite;
  /** Opens a tab of the page, and updates the address. */
  var korlGo: (id: string) => void;
  /** Cells of the item sheet by item code. */
  var ITM: {
    cols: number;
    rows: number;
    i: Record<string, number>;
    names: Record<string, string>;
  };
  /** Plain icons of the items that the backend has sent so far. */
  var ITEMO: Record<string, string>;
  /** Leaves the page to sign in with X. Undefined if the game script hasn't started. */
  var korlSignIn: (() => void) | undefined;
  /** Renews the sign-in token if it expires soon, or if it is the refused one. */
  var korlToken: ((refused?: string) => Promise<unknown>) | undefined;
  /** E-mail accounts, once their script has loaded. */
  var korlAcct: typeof accounts | undefined;
  /** Set once the request queue has replaced `fetch`. */
  var __sbq: true | undefined;
  /** Milliseconds by which the server's clock is ahead of the device's. */
  var korlAhead: number | undefined;
  /** Counts writes whose response didn't list the changed views. */
  var korlWrites: number | undefined;
  /** Preloaded pictures of the first view by file, until the game takes them. */
  var korlPictures: Map<string, Promise<ImageBitmap | undefined>> | undefined;
  /** Set once the fallback for market data has replaced `fetch`. */
  var __korlDsFb: true | undefined;
  /** The current source of market data. */
  var korlDsStatus: () => string;
  /** Badges, medals and emblems. Undefined if the game script hasn't started. */
  var KORLB: Badges | undefined;
  /** Opens the levels of the Zera Rizo. */
  var korlPassOpen: () => void;
  /** Returns the level for an amount of experience points. */
  var korlPassLevelOf: (xp: number) => number;
  /** The player's level, once it is known. */
  var KORL_LEVEL: number | undefined;
  /** Plays "cash" or "moon" for the widgets. */
  var korlSfx: ((sound: string) => void) | undefined;
  /** The phone app's interface. Undefined in browsers. */
  var DeduVevu: Bridge | undefined;
  /** Handles the phone's back button. Returns whether it closed anything. */
  var __zezoBack: (() => boolean) | undefined;
  /** Pays with any token, once its script has loaded. Unrelated to the game's own `korlPay`. */
  var korlPay: PayWith | undefined;
  var zezoHotel: typeof hotelOpen | undefined;
  var __hotelOpen: typeof hotelOpen | undefined;
  var __isHotel: typeof isHotel | undefined;
  /** Opens the map of the clan wars. Undefined until the game has started. */
  var __warsOpen: (() => void) | undefined;
  /** Opens a player's small city, by default the player's own. */
  var __mcOpen: ((handle?: string) => void) | undefined;
  /** Opens the challenges on one of their tabs. */
  var __goalsOpen: ((tab?: string) => void) | undefined;
  /** The tab on which the challenges open next. */
  var __goalTab: string | undefined;
  /** Called when the phone app returns to the foreground. */
  var __zezoResume: (() => void) | undefined;
  /** Receives the wallet app's answer to a request. */
  var __zezoWallet: ((id: string, answer: string) => void) | undefined;
  /** The player's wallet in the phone app. Undefined in browsers. */
  var zezoWallet: typeof phoneWallet | undefined;
  /** The wallet that the browser offers to the page. */
  var ethereum: WalletProvider | undefined;
  /** The platform's Tessel wallet. Undefined if the device has none. */
  var korlTessel: WalletProvider | undefined;
  /** The platform's wallet app. Undefined outside of it. */
  var __korlWallet: WalletProvider | undefined;
  /** Defined by the Tessel wallet's own scripts. */
  var KorlTLW: { provider(): WalletProvider };
  /** The browser's own wallet, if `ethereum` is a chooser between it and the Tessel wallet. */
  var korlEthReal: (() => WalletProvider | undefined) | undefined;
  var __realEthereum: WalletProvider | undefined;
  /** Set in the frame of the platform's home-screen app, whose wallet the page uses. */
  var __korlanApp: 1 | undefined;
  /** Set by pages that let players choose the wallet themselves. */
  var __korlOwnPicker: 1 | undefined;
  /** The wallet for play money. Undefined if the settings name a public chain. */
  var testWallet: typeof playWallet | undefined;
  /** The player's settings, for browsers that block storage. */
  var zezoChoices: Partial<ZezoSettings> | undefined;
  /** Shows a tip over the map, unless the player has disabled tips. Undefined until the game has started. */
  var __zezoHint: (() => void) | undefined;
  /** The game's interface for other scripts. Undefined until the game has started. */
  var __zezoApi: typeof pageApi | undefined;
  /** The agents' interface for other scripts. Undefined until the game has started. */
  var __netApi: typeof netApi | undefined;
  /** Opens the agents' hub. */
  var __zezoPanelAgents: (() => void) | undefined;
  /** Market stalls with their agents' names, and the number of walking agents. Undefined until they are on the map. */
  var __agentStalls: typeof agentStalls | undefined;
  var __agentWalkers: typeof agentWalkers | undefined;
  /** Switches the map to another world immediately. */
  var __bcWorld: ((world: number) => void) | undefined;
  /** Opens or closes the list of maps. */
  var zezoMaps: (() => void) | undefined;
  /** The next opening of the New York exchange. Undefined while the older games are disabled. */
  var korlBell: typeof bellInfo | undefined;
  var __tradeWith: typeof tradeWith | undefined;
  /** Draws the Marketplace on its tab. */
  var __mkPage: (() => void) | undefined;
  /** Opens the Marketplace, or one of its offers. Returns false if it has no page. */
  var __mkGo: (() => boolean) | undefined;
  var __mkItem: ((id: string) => boolean) | undefined;
  var __zezoSet: typeof settings | undefined;
  /** Translates a text. */
  var zezoT: typeof told | undefined;
  /** Shows a notification, unless the player has disabled its kind. */
  var zezoNotify: typeof notify | undefined;
  /** Opens a screen of the panel, or a tab of Social. */
  var __zezoPanel: ((key: string, part?: City['socTab']) => void) | undefined;
  /** Time of the player's last press, or of the last Enter key. */
  var __cpTap: number | undefined;
  /** The style of the player's name, or null for guests. */
  var __zezoStyle: (() => NameStyle | null) | undefined;
  /** Whether the player's wallet gives the 40 % discount, and the box that explains it. */
  var __tlwd: (() => Promise<{ on: boolean }>) | undefined;
  var __tlwdBox: ((parent: HTMLElement) => void) | undefined;
  /** Shows a floating emoji or fireworks on the map. */
  var __mapEmote: ((emoji: string, handle?: string) => void) | undefined;
  var zezoFireworks: ((handle?: string) => void) | undefined;
  /** Opens a theme park, or moves the map to one of its cells. */
  var __pk: { open(owner?: string): void; focus(u: number, v: number): void } | undefined;
  /** Shows houses in 3D. Undefined until the first one is shown. */
  var KORL3D: typeof korl3d | undefined;
  /** Companies of the Zezo Exchange, once it has loaded. */
  var __xcCos: string[] | undefined;
  /** Selects the tab on which the screen of working agents opens. */
  var __awTab: ((tab: WorkTab) => void) | undefined;
  /** For diagnostics in the browser console. */
  var __V5:
    | {
        /** Hides names over buildings. */
        promo(isOn: boolean): void;
        /** Rebuilds the card of the selected plot. */
        card(): void;
        /** Whether the sprites are ready, when they were last requested, and whether their list has loaded. */
        spr(): [boolean, number, boolean];
        /** Times how long the ground takes to draw from the cache, and to paint again. */
        gdim: typeof timeCopying;
        gc: typeof timeGround;
        fload: typeof fLoad;
        home(id: number): void;
        fish(spot: FishingSpot): void;
        VIL: typeof VIL;
        FOOD: typeof FOOD;
      }
    | undefined;
}
