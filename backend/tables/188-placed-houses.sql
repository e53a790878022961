-- What a work that its owner has placed there is worth beyond what was spent: nobody pays for that.
alter table lake_lots add column given bigint not null default 0;
