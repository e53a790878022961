select burned as zezo from page.empire_korl_burned
