import type { Call } from '../backend/define.ts';

/** Gives these players some earned coins. Other players can't receive more play money from them than that. */
export function haveEarned(...handles: string[]) {
  return async (call: Call) => {
    await call.all`create table earners (handle text)`;
    await call.insert(
      'earners',
      handles.map((handle) => ({ handle })),
    );
    await call.all`create function earn() returns trigger language plpgsql as $$ begin
        if new.handle in (select handle from earners) then new.earned = 50000; end if;
        return new;
      end $$`;
    await call.all`create trigger earn before insert on players for each row execute function earn()`;
  };
}
