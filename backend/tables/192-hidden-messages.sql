-- Messages are now hidden by reports of two active players, so that new accounts can't hide them.
alter table chat_messages add column hidden boolean not null default false;
update chat_messages set hidden = true where 2 <= (
  select count(*) from chat_reports reports where message = chat_messages.id and 7 <= (
    select count(*) from doings where doings.player = reports.player and event = 'playDay')
);
