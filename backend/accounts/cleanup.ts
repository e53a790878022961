import { every } from '../define.ts';

const day = 86_400;

/** Deletes sessions unused for 90 days, expired mail links, and old accounts that never had a player. */
export const clearForgotten = every(day, async (call) => {
  const longAgo = new Date(call.now.getTime() - 90 * day * 1000);
  await call.one`delete from sessions where used_at < ${longAgo}`;
  await call.one`delete from mail_links where expires_at < ${call.now}`;
  await call.one`delete from accounts where created_at < ${longAgo}
    and not exists (select from players where account = accounts.id)
    and not exists (select from sessions where account = accounts.id)`;
});
