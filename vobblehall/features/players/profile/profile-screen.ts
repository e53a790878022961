import type { Gift, PlayerProfile, SocialCounts } from '../../../../records/players/profiles.ts';
import { markAiPlayer, NO_PLAYER } from '../../../core/ai-players.ts';
import { rpc } from '../../../core/backend.ts';
import { AUTH, onWho, verified } from '../../../core/player.ts';
import { myKey } from '../../../map/plots/identity.ts';
import { ZEZO } from '../../../map/state.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { loadingLine, showFailure, v3Btn, v3Head } from '../../../panel/kit.ts';
import { refreshScreen, showScreen, V3P } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { showSignInPrompt } from '../../land/join.ts';
import { showPlot } from '../../land/show-plot.ts';
import { v5SocialRow } from '../messages/social-row.ts';
import { showBelongings, v5ProfileCard } from './card.ts';
import { editProfile } from './editor.ts';
import { v7Gifts } from './gifts.ts';
import { moreOnProfile } from './more.ts';

interface CachedProfile {
  key: string;
  at: number;
  profile?: PlayerProfile | null;
  /** Null if they can't be read. */
  counts?: SocialCounts | null;
  gifts?: Gift[];
  /** The most coins that the player can give them now. */
  most?: number | null;
  failure?: string;
}

const MAX_AGE_MS = 2000;

/** The last answer, shown at once when the panel is rebuilt. */
let cached: CachedProfile = { key: '', at: 0 };

/** Shows the player in `ZEZO.profileOf`, or the player's own profile. */
export function screen(body: HTMLElement) {
  const handle = ZEZO.profileOf || AUTH?.handle;
  if (!handle) {
    v3Head(body, '👤 My profile', 'How other players see you');
    return showSignInPrompt(body, 'Sign in to make your profile.');
  }
  const key = handle.toLowerCase();
  const isMine = key === myKey();
  if (isMine) v3Head(body, '👤 My profile', 'How other players see you');
  else v3Head(body, `👤 ${handle}`, 'Player profile');
  if (cached.key !== key) cached = { key, at: 0 };
  if (Date.now() - cached.at > MAX_AGE_MS) void read(handle, isMine);
  const { profile, counts, gifts, most, failure } = cached;
  if (failure) return showFailure(body, failure, () => read(handle, isMine));
  if (profile === undefined) return void body.append(loadingLine('Loading the profile…'));
  if (!profile) {
    const hint = isMine ? 'Buy your first plot to start your profile.' : 'This player has no profile yet.';
    const line = el('p', 'cnone', hint);
    markAiPlayer(handle, () => line.replaceChildren(NO_PLAYER));
    body.append(line);
    return moreOnProfile(body, handle);
  }
  const card = v5ProfileCard(body, profile);
  const buttons = el('div', 'crow');
  if (counts) v5SocialRow(card, buttons, profile.handle, counts, isMine);
  const { home } = profile;
  if (home) v3Btn(buttons, `📍 Visit ${isMine ? 'your' : 'their'} home`, () => showPlot(home), 'ghost');
  if (isMine && V3P.ach) v3Btn(buttons, '🏅 Achievements', () => showScreen('ach'), 'ghost');
  if (buttons.hasChildNodes()) card.append(buttons);
  showBelongings(body, profile);
  moreOnProfile(body, profile.handle);
  v7Gifts(body, profile.handle, isMine, { got: gifts, most });
  if (isMine) editProfile(body, profile);
}

export function install() {
  onWho.after('profile', () => {
    cached.at = 0;
  });
}

/** Keeps the last answer after a failure. */
async function read(handle: string, isMine: boolean) {
  const { key } = cached;
  cached.at = Date.now();
  const p_handle = handle;
  const [profile, counts, gifts, most] = await Promise.all([
    rpc('empire_profile', { p_handle }).then(
      (answer) => ({ profile: answer }),
      (error) => (cached.profile ? { profile: cached.profile } : { failure: cErr(error) }),
    ),
    rpc('empire_social_counts', { p_handle }).catch(() => null),
    isMine ? rpc('empire_gifts_me').catch(() => null) : null,
    isMine || !verified() ? null : rpc('empire_may_give', { p_to: handle }).catch(() => null),
  ]);
  if (cached.key !== key) return;
  const before = JSON.stringify({ ...cached, at: 0 });
  cached = {
    key,
    at: Date.now(),
    ...profile,
    counts: counts ?? cached.counts ?? null,
    gifts: gifts?.got ?? cached.gifts ?? [],
    most,
  };
  if (JSON.stringify({ ...cached, at: 0 }) !== before) refreshScreen('profile');
}
