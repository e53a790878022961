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
import type { hotelOpen, isHotel } from '../vobblehall/features/hotel/ways-in.ts';
import type { korl3d } from '../vobblehall/features/houses/build-in-3d/korl-3d.ts';
import type { FishingSpot } from '../vobblehall/features/land/boxes/fishing-box.ts';
import type { FOOD, fLoad } from '../vobblehall/features/leisure/food.ts';
import type { tradeWith } from '../vobblehall/features/markets/trades/trade-window.ts';
import type { bellInfo } from '../vobblehall/features/trading/mood/opening-bell.ts';
import type { VIL } from '../vobblehall/features/worlds/village/state.ts';
import type { timeGround, timeLaying } from '../vobblehall/map/ground/whole-ground.ts';
import type { pageApi } from '../vobblehall/map/page-api.ts';
import type { City } from '../vobblehall/map/state.ts';
import type { Bridge } from '../vobblehall/phone/bridge.ts';
import type { zezoWallet as phoneWallet } from '../vobblehall/phone/wallet/provider.ts';
import type { settings, ZezoSettings } from '../vobblehall/shared/settings.ts';
import type { WalletProvider } from '../vobblehall/shared/wallet-provider.ts';
import type { testWallet as playWallet } from '../vobblehall/test-wallet/provider.ts';
import type { accounts } from '../vobblehall/widgets/accounts.ts';

/** What the page's scripts share. Each script is a bundle of its own, so this is their only meeting place. */
declare global {
  /** The public settings, written into the page by the server. */
  var SETTINGS: PublicSettings;
  /** Who invited the player. */
  var korlRef: typeof referrals;
  /** The light and the dark look. */
  var korlTheme: typeof themes;
  /** The launch site's chain and contracts. */
  var RAMPWAY_CONFIG: typeof launchSite;
  /** Shows a tab of the page and names it in the address. */
  var korlGo: (id: string) => void;
  /** The sheet of item pictures: each item code's cell. */
  var ITM: {
    cols: number;
    rows: number;
    i: Record<string, number>;
    names: Record<string, string>;
  };
  /** The plain icon of each item that the backend has named so far. */
  var ITEMO: Record<string, string>;
  /** Leaves the page to sign in with X; missing when the game script didn't start. */
  var korlSignIn: (() => void) | undefined;
  /** Renews the player's sign-in on the device when it is about to expire, or its token was refused. */
  var korlToken: ((refused?: string) => Promise<unknown>) | undefined;
  /** The e-mail accounts, when their script has loaded. */
  var korlAcct: typeof accounts | undefined;
  /** Set once the request queue stands before `fetch`. */
  var __sbq: true | undefined;
  /** By how many milliseconds the city's clock is ahead of the device's. */
  var korlAhead: number | undefined;
  /** How many writes were answered without telling which views they changed. */
  var korlWrites: number | undefined;
  /** The pictures of the first view, by file, until the game takes them. */
  var korlPictures: Map<string, Promise<ImageBitmap | undefined>> | undefined;
  /** Set once the market-data backup stands before `fetch`. */
  var __korlDsFb: true | undefined;
  /** Where market data comes from at the moment. */
  var korlDsStatus: () => string;
  /** Badges, medals and emblems; missing when the game script didn't start. */
  var KORLB: Badges | undefined;
  /** Opens the ladder of the Zera Rizo. */
  var korlPassOpen: () => void;
  /** The level that so many experience points make. */
  var korlPassLevelOf: (xp: number) => number;
  /** The player's level on that ladder, once it is known. */
  var KORL_LEVEL: number | undefined;
  /** Plays "cash" or "moon" for the widgets, when some script offers it. */
  var korlSfx: ((sound: string) => void) | undefined;
  /** What the phone app does for the page; missing outside of it. */
  var DeduVevu: Bridge | undefined;
  /** The phone's back button; tells whether it closed anything. */
  var __zezoBack: (() => boolean) | undefined;
  /** Pays with any token, once a page has loaded it; the game's own payments are another thing. */
  var korlPay: PayWith | undefined;
  /** Opens the KORL Hotel in one of its rooms. */
  var zezoHotel: typeof hotelOpen | undefined;
  var __hotelOpen: typeof hotelOpen | undefined;
  /** Whether a plot is the hotel's. */
  var __isHotel: typeof isHotel | undefined;
  /** Opens the map of the clan wars; missing until the game has started. */
  var __warsOpen: (() => void) | undefined;
  /** Opens a player's small city, the own one without a name. */
  var __mcOpen: ((handle?: string) => void) | undefined;
  /** Opens the challenges on one of their tabs. */
  var __goalsOpen: ((tab?: string) => void) | undefined;
  /** The tab that they open on next. */
  var __goalTab: string | undefined;
  /** The phone app is in front again. */
  var __zezoResume: (() => void) | undefined;
  /** Takes the wallet app's answer to a request, by its id. */
  var __zezoWallet: ((id: string, answer: string) => void) | undefined;
  /** The player's wallet behind the phone app; missing outside of it. */
  var zezoWallet: typeof phoneWallet | undefined;
  /** The wallet that the browser offers to the page. */
  var ethereum: WalletProvider | undefined;
  /** The platform's Tessel wallet; missing on devices that hold none. */
  var korlTessel: WalletProvider | undefined;
  /** The platform's wallet app; missing outside of it. */
  var __korlWallet: WalletProvider | undefined;
  /** What the Tessel wallet's own scripts define, once they are loaded. */
  var KorlTLW: { provider(): WalletProvider };
  /** The wallet that the browser brings, where `ethereum` chooses between it and the Tessel wallet. */
  var korlEthReal: (() => WalletProvider | undefined) | undefined;
  var __realEthereum: WalletProvider | undefined;
  /** Set in the frame of the platform's home-screen app, whose wallet the page uses. */
  var __korlanApp: 1 | undefined;
  /** Set by pages that don't want to be asked which wallet to use. */
  var __korlOwnPicker: 1 | undefined;
  /** The wallet with play money; missing where the settings name a public chain. */
  var testWallet: typeof playWallet | undefined;
  /** The player's choices in a browser that blocks its store. */
  var zezoChoices: Partial<ZezoSettings> | undefined;
  /** Shows a tip over the map, if the player wants any; missing until the game has started. */
  var __zezoHint: (() => void) | undefined;
  /** The city, for scripts beside the game; missing until the game has started. */
  var __zezoApi: typeof pageApi | undefined;
  /** The agents of the city, for scripts beside the game; missing until the game has started. */
  var __netApi: typeof netApi | undefined;
  /** Shows the hub of everything about agents. */
  var __zezoPanelAgents: (() => void) | undefined;
  /** The market stalls with the names of their agents, and how many agents are out; missing until they are on the map. */
  var __agentStalls: typeof agentStalls | undefined;
  var __agentWalkers: typeof agentWalkers | undefined;
  /** Switches the map to a world at once. */
  var __bcWorld: ((world: number) => void) | undefined;
  /** Opens the list of all maps, or closes it. */
  var zezoMaps: (() => void) | undefined;
  /** When the exchange in New York opens; missing while the older games are switched off. */
  var korlBell: typeof bellInfo | undefined;
  /** Opens the window for a trade with a player. */
  var __tradeWith: typeof tradeWith | undefined;
  /** Shows the Marketplace on its tab. */
  var __mkPage: (() => void) | undefined;
  /** Leads to the Marketplace, or to one offer there; false where it has no page. */
  var __mkGo: (() => boolean) | undefined;
  var __mkItem: ((id: string) => boolean) | undefined;
  /** The player's choices on this device. */
  var __zezoSet: typeof settings | undefined;
  /** A text in the player's language. */
  var zezoT: typeof told | undefined;
  /** Tells the player of something, unless they don't want to know. */
  var zezoNotify: typeof notify | undefined;
  /** Opens a screen of the panel, and a part of Social. */
  var __zezoPanel: ((key: string, part?: City['socTab']) => void) | undefined;
  /** When the player last pressed something, or Enter. */
  var __cpTap: number | undefined;
  /** How the player's own name is shown; null for guests. */
  var __zezoStyle: (() => NameStyle | null) | undefined;
  /** Whether the player's wallet takes 40 % off every price, and the box that tells it. */
  var __tlwd: (() => Promise<{ on: boolean }>) | undefined;
  var __tlwdBox: ((parent: HTMLElement) => void) | undefined;
  /** Lets an emoji float over the map, and fireworks burst there. */
  var __mapEmote: ((emoji: string, handle?: string) => void) | undefined;
  var zezoFireworks: ((handle?: string) => void) | undefined;
  /** Opens a theme park, and puts one of its cells in the middle of the map. */
  var __pk: { open(owner?: string): void; focus(u: number, v: number): void } | undefined;
  /** Shows houses in 3D; missing until the player has seen one. */
  var KORL3D: typeof korl3d | undefined;
  /** The companies of the Zezo Exchange, once it has been read. */
  var __xcCos: string[] | undefined;
  /** Sets the tab on which the screen of agents at work opens. */
  var __awTab: ((tab: WorkTab) => void) | undefined;
  /** The Village and its food, for whoever looks from outside. */
  var __V5:
    | {
        /** Hides the names over buildings. */
        promo(isOn: boolean): void;
        /** Builds the card of the selected plot again. */
        card(): void;
        /** Whether the pictures have come, when they were last asked for, and whether it is known what there is. */
        spr(): [boolean, number, boolean];
        /** How long the city's ground takes to lay on the screen, and to draw anew. */
        gdim: typeof timeLaying;
        gc: typeof timeGround;
        fload: typeof fLoad;
        home(id: number): void;
        fish(spot: FishingSpot): void;
        VIL: typeof VIL;
        FOOD: typeof FOOD;
      }
    | undefined;
}
