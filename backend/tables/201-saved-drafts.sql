-- How often a work was saved as a draft: whoever saves it tells what they had read.
alter table creations add column version int not null default 0;
