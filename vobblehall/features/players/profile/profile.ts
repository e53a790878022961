import type { Gift, PlayerProfile, SocialCounts } from '../../../../records/players/profiles.ts';
import { rpc } from '../../../core/backend.ts';
import { showProfile } from '../../../core/identity/profile.ts';
import { go } from '../../../core/page/tabs.ts';
import { AUTH, onWho } from '../../../core/player.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { v5ShowProfile } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { CERR, cErr } from '../../../map/sync/action-errors.ts';
import { backBtn, titleOf, v3Btn, v3Head } from '../../../panel/kit.ts';
import { ways } from '../../../panel/menu/menu.ts';
import { CG_IT } from '../../../panel/menu/menu-entries.ts';
import { guestCard } from '../../../panel/own-empire.ts';
import { callPanel } from '../../../panel/phone-panel.ts';
import { refreshScreen, V3P } from '../../../panel/screens.ts';
import { bringUpBody } from '../../../panel/scrolling/in-sight.ts';
import { el } from '../../../shared/elements.ts';
import { showPlot } from '../../land/show-plot.ts';
import { v5SocialRow } from '../messages/social-row.ts';
import { showBelongings, v5ProfileCard } from './card.ts';
import { editProfile } from './editor.ts';
import { v7Gifts } from './gifts.ts';

interface Known {
  key: string;
  at: number;
  profile?: PlayerProfile | null;
  /** What can't be read stays out. */
  counts?: SocialCounts | null;
  gifts?: Gift[];
  failure?: string;
}

const FRESH = 2000;

/** What was last read of the player in sight. The panel is built again all the time, and shows it at once. */
let known: Known = { key: '', at: 0 };

/** A player's profile; the own one without a name. */
export function v5Profile(body: HTMLElement, name = '') {
  const handle = name || AUTH?.handle;
  if (!handle) return guestCard(body);
  const key = handle.toLowerCase();
  const isMine = key === myKey();
  if (isMine) v3Head(body, '👤 My profile', 'How other players see you');
  else backBtn(body);
  if (known.key !== key) known = { key, at: 0 };
  if (Date.now() - known.at > FRESH) void read(handle, isMine);
  const { profile, counts, gifts, failure } = known;
  // The card names the player, too.
  if (!isMine && !profile) titleOf(body, `👤 ${handle}`, 'Player profile');
  if (failure) return void body.append(el('p', 'cnone', failure));
  if (profile === undefined) return void body.append(el('div', 'cwait'), el('div', 'cwait'));
  if (!profile) {
    const hint = isMine ? 'Buy your first plot to start your profile.' : 'This player has no profile yet.';
    return void body.append(el('p', 'cnone', hint));
  }
  const card = v5ProfileCard(body, profile);
  const buttons = el('div', 'crow');
  if (counts) v5SocialRow(card, buttons, profile.handle, counts, isMine);
  const { home } = profile;
  if (home) v3Btn(buttons, `📍 Visit ${isMine ? 'your' : 'their'} home`, () => showPlot(home), 'ghost');
  if (buttons.hasChildNodes()) card.append(buttons);
  v7Gifts(body, profile.handle, isMine, gifts);
  if (isMine) editProfile(body, profile);
  showBelongings(body, profile);
}

export function install() {
  Object.assign(CERR, REFUSALS);
  CG_IT.profile = {
    icon: '👤',
    title: 'My profile',
    subtitle: 'Your look, bio and stats',
    words: 'me profile',
    groups: { me: 100 },
  };
  V3P.profile = (body) => v5Profile(body, ZEZO.profileOf);
  // From the menu, the player's own.
  ways.profile = () => {
    ZEZO.profileOf = '';
    return false;
  };
  v5ShowProfile.after('profile in sight', () => {
    callPanel();
    bringUpBody();
  });
  showProfile.after('profile', (handle, quiet) => {
    if (quiet) return;
    go('zezo');
    v5ShowProfile(handle);
  });
  onWho.after('profile', () => {
    known.at = 0;
  });
}

const REFUSALS = {
  bio_too_long: 'Keep your bio under 160 characters.',
  bio_no_links: 'No links or addresses in your bio.',
  bad_color: 'Pick one of the colours.',
  bad_fav: 'A ticker is letters and numbers only, like NVDA.',
  gift_self: "You can't gift yourself.",
  gift_amount: 'A gift is between 100 and 25,000 coins.',
  gift_limit: "You reached today's gift limit (50,000 coins).",
  gift_full: 'This player already got the maximum in gifts today.',
  bad_note: 'Keep your note under 80 characters.',
};

async function read(handle: string, isMine: boolean) {
  const { key } = known;
  known.at = Date.now();
  const p_handle = handle;
  const [profile, counts, gifts] = await Promise.all([
    rpc('empire_profile', { p_handle }).then(
      (answer) => ({ profile: answer }),
      (error) => ({ failure: cErr(error) }),
    ),
    rpc('empire_social_counts', { p_handle }).catch(() => null),
    isMine ? rpc('empire_gifts_me').catch(() => null) : null,
  ]);
  if (known.key !== key) return;
  const before = JSON.stringify({ ...known, at: 0 });
  known = { key, at: Date.now(), ...profile, counts, gifts: gifts?.got ?? [] };
  if (JSON.stringify({ ...known, at: 0 }) !== before) refreshScreen('profile');
}
