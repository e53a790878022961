/*
 * Gathers the trading features and hands their modules to `startFeatures` in a single object.
 * These static imports load each module and run its top-level code before `install` is called.
 * What isn't needed at once should therefore stay behind a dynamic import, as the market page does
 * in `memes/memes.ts`, while that small module only registers its tab.
 */
import { startFeatures } from '../../core/start-features.ts';
import * as chartGame from './blitz/blitz.ts';
import * as communityMood from './boards/community-mood.ts';
import * as duels from './boards/duels.ts';
import * as earningsReport from './boards/earnings.ts';
import * as gainAndLoss from './boards/gain-loss.ts';
import * as dailySprint from './boards/sprint.ts';
import * as priceCalls from './calls/calls.ts';
import * as weekCard from './cards/week-card.ts';
import * as clanBonus from './clan-bonus.ts';
import * as createDesk from './create/create.ts';
import * as desk from './desk/desk.ts';
import * as ordersThatRan from './desk/ran-meanwhile.ts';
import * as lobby from './lobby/lobby.ts';
import * as memes from './memes/memes.ts';
import * as moodStrip from './mood/strip.ts';
import * as predictions from './predictions/predictions.ts';
import * as tickerTape from './predictions/ticker-tape.ts';
import * as deskPrices from './prices.ts';
import * as traderProfile from './profile/trader-profile.ts';
import * as tabCalls from './tab-calls.ts';
import * as terminal from './terminal/terminal.ts';
import * as priceAlerts from './watchlist/alerts.ts';

export function install() {
  // Each key must be unique, since a second entry with the same key would replace the first
  // module. Entries without a quoted name, such as `duels`, take the import's name as their key,
  // so renaming the import changes the key as well.
  startFeatures({
    'sections of the games': tabCalls,
    'prices of the desk': deskPrices,
    'price alerts': priceAlerts,
    'trading desk': desk,
    predictions,
    'shares of memes': memes,
    'chart game': chartGame,
    'price calls': priceCalls,
    'orders that ran': ordersThatRan,
    'Create desk': createDesk,
    'daily sprint': dailySprint,
    duels,
    'gain and loss': gainAndLoss,
    'mood of the traders': communityMood,
    'earnings report': earningsReport,
    terminal,
    lobby,
    'mood in the lobby': moodStrip,
    'trader profile': traderProfile,
    'card of the week': weekCard,
    'weekly clan bonus': clanBonus,
    'ticker tape': tickerTape,
  });
}
