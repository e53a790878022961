-- Players leave within an hour, too: what their agents do after that is told from then on.
alter table agent_hours rename to agent_reports;
alter table agent_reports rename column hour to at;
