-- Whether somebody may still pay for something that is closed.
create index on payments (listing) where outcome is null;
