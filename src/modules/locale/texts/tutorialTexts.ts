import type { Texts } from '../Language';

/** Texts for the tutorial, tips and the rules library. */
export const tutorialTexts = {
  // Introduction of the tutorial
  TUTORIAL_FLOW_BASIC_INTRO_CARDS: { en: 'Cards', ru: 'Карты' },
  TUTORIAL_FLOW_BASIC_INTRO_CARDS_INFO: { en: 'Preferans uses a short deck', ru: 'Короткая колода' },
  TUTORIAL_FLOW_BASIC_INTRO_SUITS: { en: 'Suits', ru: 'Масти' },
  TUTORIAL_FLOW_BASIC_INTRO_FACES: { en: 'Faces', ru: 'Номиналов' },
  TUTORIAL_FLOW_BASIC_INTRO_FACES_INFO: { en: 'From Seven to Ace', ru: 'От Семёрки до Туза' },
  TUTORIAL_FLOW_BASIC_INTRO_TALON: { en: 'Talon', ru: 'Прикуп' },
  TUTORIAL_FLOW_BASIC_INTRO_TALON_INFO: { en: '2 cards', ru: '2 карты' },
  TUTORIAL_FLOW_BASIC_INTRO_PLAYERS: { en: '3 Players', ru: '3 Игрока' },
  TUTORIAL_FLOW_BASIC_INTRO_PLAYERS_INFO: { en: '10 cards for each', ru: '10 карт каждому' },
  TUTORIAL_FLOW_BASIC_INTRO_GAME_1: { en: 'Goal of the game', ru: 'Цель игры' },
  TUTORIAL_FLOW_BASIC_INTRO_GAME_2: {
    en: 'Play your cards wisely, to your own benefit:',
    ru: 'Распорядитесь картами с умом:',
  },
  TUTORIAL_FLOW_BASIC_INTRO_GAME_3: {
    en: 'Bid for the talon when you have a good hand',
    ru: 'Торгуйтесь за прикуп, когда у вас хорошая карта',
  },
  TUTORIAL_FLOW_BASIC_INTRO_GAME_4: {
    en: 'Or get in the way of opponents who play out their own contract',
    ru: 'Или не давайте соперникам сыграть заказанный ими контракт',
  },
  TUTORIAL_FLOW_BASIC_INTRO_GAME_5: { en: "Let's try an example!", ru: 'Сыграем для примера!' },
  TUTORIAL_FLOW_BASIC_INTRO_TAP_TO_CONTINUE: { en: 'Tap to continue...', ru: 'Тап, чтобы продолжить...' },

  // What the mentor says. The user's hand is 9♠ K♠ 7♣ Q♣ K♣ A♦ J♥ Q♥ K♥ A♥, and the talon 10♠ 8♥
  TUTORIAL_FLOW_BASIC_CARDS: {
    en: 'What a strong hand! The top Hearts, an Ace and a King with his Queen - six tricks, if we <i>name Hearts as trumps</i> later on. Six Spades is only the lowest bid, to enter the bidding: it does not tie us to Spades.',
    ru: 'Какая сильная карта! Старшие червы, туз и король с дамой - это шесть взяток, если позже <i>назначить козырями червы</i>. А шесть пик - самая низкая заявка, чтобы вступить в торговлю: к пикам она не обязывает.',
  },
  TUTORIAL_FLOW_BASIC_EXPLAIN_BOT_ACTION: {
    en: 'The <i>left hand</i> has good cards too: he promises six tricks with Clubs as trumps. The <i>right hand</i> has passed, but we can bid on: over the player on our left the same bid is enough.',
    ru: 'У <i>игрока слева</i> тоже хорошая карта: он обещает шесть взяток, если козыри - трефы. <i>Игрок справа</i> спасовал, а мы торгуемся дальше: против соседа слева хватит той же заявки.',
  },
  TUTORIAL_FLOW_BASIC_TRADE_OVER: {
    en: 'The left hand passes too: his cards are not worth another bid. We have won the <i>talon</i>! Now it has to be shown to all players.',
    ru: 'Игрок слева тоже пасует: с такой картой дальше не поторгуешься. <i>Прикуп</i> наш, и теперь его нужно показать всем игрокам.',
  },
  TUTORIAL_FLOW_BASIC_EXPLAIN_TALON: {
    en: 'A lucky talon: one more Heart! Now we can take seven tricks.',
    ru: 'Повезло, в прикупе ещё одна черва! Теперь мы можем взять семь взяток.',
  },
  TUTORIAL_FLOW_BASIC_EXPLAIN_DROP: {
    en: "Now we discard two cards we don't need. Opponents never see the <i>drop</i>. Let's drop the Nine and Ten of Spades.",
    ru: 'Теперь сбросим две лишние карты. Соперники <i>снос</i> не увидят. Снесём девятку и десятку пик.',
  },
  TUTORIAL_FLOW_BASIC_EXPLAIN_CONTRACT: {
    en: 'It is time to choose the <i>contract</i>. With Hearts as trumps, these cards take seven tricks for certain. That settles it: we play seven Hearts.',
    ru: 'Пора заказать <i>контракт</i>. Если козыри - червы, эти карты наверняка возьмут семь взяток. На том и порешим: семь червей.',
  },
  TUTORIAL_FLOW_BASIC_EXPLAIN_TRADE_COMPLETE: {
    en: 'The left hand has said “whist”: he takes up the fight against our contract. After our first card the defenders lay their cards <i>open</i>, while ours stay hidden.',
    ru: 'Игрок слева сказал «вист»: он берётся помешать нам сыграть контракт. После нашего первого хода защитники <i>откроют</i> карты, а наши останутся закрытыми.',
  },
  TUTORIAL_FLOW_BASIC_ROUND_COMPLETE: {
    en: 'Well played! Now you can start a real game against bots, and a hint will show you the next step if you are lost. The Library explains whist, misère and all-pass.',
    ru: 'Отличная игра! Теперь можно сыграть и настоящую партию с ботами, а если растеряетесь, подсказка покажет следующий шаг. Про вист, мизер и распасы расскажет Библиотека.',
  },

  // What the user has to do next, shown below the mentor's words
  TUTORIAL_FLOW_BASIC_MENTOR_CAPTION_BID: { en: 'Tap OK in trade panel', ru: 'Нажми OK в торговой панели' },
  TUTORIAL_FLOW_BASIC_MENTOR_CAPTION_BID_FINAL: {
    en: 'Select 7 Hearts in trade panel and press OK',
    ru: 'Выбери 7 Червей в торговой панели и нажми OK',
  },
  TUTORIAL_FLOW_BASIC_MENTOR_CAPTION_DROP: {
    en: 'Drag cards to the table and tap Continue',
    ru: 'Перетащи карты на стол и нажми Продолжить',
  },
  TUTORIAL_FLOW_BASIC_MENTOR_CAPTION_TAP: { en: 'Tap to continue', ru: 'Тап, чтобы продолжить' },
  TUTORIAL_FLOW_BASIC_MENTOR_CAPTION_ROUND_COMPLETE: {
    en: 'During the game Look for a «Hint» icon in the header on the right side',
    ru: 'Во время игры ищите иконку «Подсказка» в верхней панели справа',
  },

  // What the mentor says before and after a card is played. 37 stands for A♥, and so on
  TUTORIAL_FLOW_BASIC_MOVE_CONDITIONAL_37: {
    en: "Let's lead the trump Ace to draw the defenders' trumps. Double-tap the Ace of Hearts or drag it onto the table.",
    ru: 'Пойдём с козырного туза, чтобы выбить у защитников козыри. Дважды тапни по тузу червей или перетащи его на стол.',
  },
  TUTORIAL_FLOW_BASIC_MOVE_CONDITIONAL_37_COMPLETE: {
    en: '<i>Whoever has the suit of the first card must follow it.</i> So both defenders give up trumps, and our Ace wins all three cards: that is a trick.\n\nTap to continue',
    ru: '<i>У кого есть масть первой карты, тот обязан класть её.</i> Поэтому оба защитника отдают козыри, и наш туз забирает все три карты: это взятка.\n\nТап, чтобы продолжить',
  },
  TUTORIAL_FLOW_BASIC_MOVE_CONDITIONAL_36: {
    en: 'Now the King of Hearts takes the last trump. Only a trump beats another suit, so after that our other suits are safe to play.',
    ru: 'Теперь король червей заберёт последний козырь. Карту другой масти бьёт только козырь, так что дальше можно спокойно играть остальные масти.',
  },
  TUTORIAL_FLOW_BASIC_MOVE_CONDITIONAL_36_COMPLETE: {
    en: 'The left hand has no Hearts and discards a low card he does not need. The right hand gives up his last trump. ',
    ru: 'У игрока слева нет червей, поэтому он сбрасывает ненужную младшую карту. А игрок справа отдаёт свой последний козырь.',
  },
  TUTORIAL_FLOW_BASIC_MOVE_CONDITIONAL_35: {
    en: 'Take this trick with trump ${card}',
    ru: 'Забираем взятку козырем ${card}',
  },
  TUTORIAL_FLOW_BASIC_MOVE_CONDITIONAL_34: {
    en: 'Take this trick with trump ${card}',
    ru: 'Забираем взятку козырем ${card}',
  },
  TUTORIAL_FLOW_BASIC_MOVE_CONDITIONAL_31: {
    en: 'Take this trick with trump ${card}',
    ru: 'Забираем взятку козырем ${card}',
  },
  TUTORIAL_FLOW_BASIC_MOVE_CONDITIONAL_27: {
    en: 'We take this trick with the Ace. Side suits are usually played when the defenders are out of trumps - next move ${card}',
    ru: 'Забираем эту взятку тузом. Побочные масти обычно играют, когда у защитников не осталось козырей - следующий ход ${card}',
  },
  TUTORIAL_FLOW_BASIC_MOVE_CONDITIONAL_16: {
    en: 'Here we have a <i>marriage</i>. That is what a King and a Queen of one suit are called, and together they usually bring one trick - next move ${card}',
    ru: 'А вот и <i>марьяж</i>. Так называют короля и даму одной масти, и вместе они обычно приносят одну взятку, пусть и не сразу - следующий ход ${card}',
  },
  TUTORIAL_FLOW_BASIC_MOVE_CONDITIONAL_16_COMPLETE: {
    en: 'This trick is lost, because the Ace is higher than the King. But with both of them gone, our Queen is the top card of the suit. That is why a marriage counts as one trick.',
    ru: 'Эту взятку мы отдали, потому что туз старше короля. Зато обе карты вышли, и наша дама стала старшей в масти. Вот почему марьяж считается за взятку.',
  },
  TUTORIAL_FLOW_BASIC_MOVE_CONDITIONAL_15: {
    en: '${card} wins the trick, and our marriage is played out.',
    ru: '${card} берёт взятку, и наш марьяж разыгран.',
  },
  // Has to be true both before and after the Queen has taken her trick
  TUTORIAL_FLOW_BASIC_MOVE_CONDITIONAL_10: {
    en: "${card}, this trick can be given away: our Queen's trick is safe.",
    ru: '${card}, эту взятку можно отдать: взятку дамы у нас уже не отнять.',
  },
  TUTORIAL_FLOW_BASIC_MOVE_CONDITIONAL_6: {
    en: '${card}, this trick can be given away too: we will take ours with trumps later.',
    ru: '${card}, эту взятку тоже можно отдать: своё мы возьмём козырями позже.',
  },
  TUTORIAL_FLOW_BASIC_MOVE_CONDITIONAL_DEFAULT: {
    en: 'Now ${card} can be played',
    ru: 'Сейчас можно сыграть ${card}',
  },

  // Warnings if a card, a bid or a drop isn't accepted
  TUTORIAL_CARD_FAR_TABLE: {
    en: 'Drag a card closer to table center or double-tap it',
    ru: 'Перетаскивайте карту ближе к центру стола или дважды тапните по ней',
  },
  TUTORIAL_ILLEGAL_MOVE: {
    en: 'According to the rules, you can now only move with these cards: ${cards}',
    ru: 'По правилам сейчас можно ходить только этими картами: ${cards}',
  },
  TUTORIAL_REJECT_BID: { en: 'It would be better to select ${bid} now', ru: 'Сейчас лучше выбрать ${bid}' },
  TUTORIAL_REJECT_CARD: {
    en: 'It would be better to move with ${cards} now\nDouble tap the card or drag it to the table',
    ru: 'Сейчас лучше ходить ${cards}\nДважды тапните по карте или перетащите её на стол',
  },
  TUTORIAL_REJECT_DROP: {
    en: 'For a drop better to select\n${card1} and ${card2}\nDouble tap these cards or drag them to the table',
    ru: 'Для сноса лучше выбрать\n${card1} и ${card2}\nДважды тапните по этим картам или перетащите их на стол',
  },

  // Buttons of the tutorial
  TUTORIAL_FLOW_COMPLETE: { en: 'Finish', ru: 'Закончить' },
  TUTORIAL_FLOW_BASIC_BUTTON_NEXT: { en: 'Up next: whist', ru: 'Далее: вист' },

  // Tips of the rules library
  TIP_0: {
    en: 'Learning to play «Preferans» is easy. Learning to win is hard.',
    ru: 'Научиться играть в «Преферанс» легко. Научиться выигрывать трудно.',
  },
  TIP_1: {
    en: 'Practice against bots or join a real game with people online.',
    ru: 'Потренируйтесь с ботами или присоединяйтесь к настоящей игре онлайн.',
  },
  TIP_2: {
    en: 'A finished deal can be replayed. The side menu stops the replay at any time.',
    ru: 'Оконченную сдачу можно переиграть, а из бокового меню - в любой момент прервать переигровку.',
  },
  TIP_3: {
    en: 'Hold a finger on the table to spread out the cards on it. In a replay this also shows all hands.',
    ru: 'Удерживайте палец на столе, чтобы раздвинуть лежащие на нём карты. При переигровке откроются и карты всех игроков.',
  },
  TIP_4: {
    en: "Hold a finger on a player's name to see his score in the last finished deal.",
    ru: 'Удерживайте палец на имени игрока, чтобы увидеть его очки за последнюю оконченную сдачу.',
  },
  TIP_5: {
    en: 'You can change the card and font size in the UI settings.',
    ru: 'Размер карт и шрифтов меняется в настройках интерфейса.',
  },
  TIP_6: {
    en: 'Each section of the statistics explains itself: tap the info button beside its name.',
    ru: 'В статистике у каждого раздела есть пояснение: нажмите на значок «i» рядом с названием.',
  },
  TIP_7: {
    en: 'During a game, swipe from the left edge of the screen to open the menu. Swipe from the right edge to see the pool.',
    ru: 'Во время игры проведите пальцем от левого края экрана, чтобы открыть меню действий, а от правого - чтобы увидеть пулю.',
  },
  TIP_8: { en: 'Tap here to see the next tip!', ru: 'Тапните по этому совету, чтобы увидеть следующий!' },
  TIP_9: {
    en: 'To play a card, drag it onto the table or give it a double tap.',
    ru: 'Чтобы сделать ход, перетащите карту на стол или дважды тапните по ней.',
  },
  TIP_10: {
    en: 'Ask for a hint during a deal to open a detailed calculation of the current move, as if a bot held your cards.',
    ru: 'Подсказка во время сдачи открывает подробный расчёт хода, как если бы вашими картами играл бот.',
  },
  TIP_11: {
    en: 'You can make offers from the side menu. They are there only on your turn.',
    ru: 'Сделать предложение соперникам можно из бокового меню. Оно доступно только во время вашего хода.',
  },
  TIP_12: {
    en: '«Oblique» in the special deal settings gives you unrealistic hands in every deal.',
    ru: 'Выберите «Косая» в особых раскладах, и у всех в каждой сдаче будут невероятные карты.',
  },

  // Headers and buttons of the rules library
  KNOWLEDGE_HEADER_CONTENTS: { en: 'Preferans library', ru: 'Библиотека Преферанса' },
  KNOWLEDGE_HEADER_SIMPLE: { en: 'UI Basics', ru: 'Основы интерфейса' },
  KNOWLEDGE_HEADER_EXPANDED: { en: 'Game rules', ru: 'Правила игры' },
  KNOWLEDGE_HEADER_SCORES_REC: { en: 'Pool recording', ru: 'Запись пули' },
  KNOWLEDGE_HEADER_SCORES_COMP: { en: 'Pool computation', ru: 'Расчёт пули' },
  KNOWLEDGE_TITLE_SIMPLE: { en: 'How to play: UI basics', ru: 'Как играть: интерфейс' },
  KNOWLEDGE_TITLE_EXPANDED: { en: 'How to play: rules', ru: 'Как играть: правила' },
  KNOWLEDGE_TITLE_SCORES_REC: { en: 'Pool: how to record', ru: 'Пуля: как записать' },
  KNOWLEDGE_TITLE_SCORES_COMP: { en: 'Pool: how to compute', ru: 'Пуля: как рассчитать' },
  KNOWLEDGE_PLAY_PRACTICE: { en: 'Take a tutorial', ru: 'Пройти обучение' },
  KNOWLEDGE_BACK: { en: 'Back to contents', ru: 'Вернуться к оглавлению' },
  KNOWLEDGE_DETAILS_READ_MORE: { en: 'Read more...', ru: 'Подробнее...' },

  // File names of the articles
  KNOWLEDGE_SIMPLE: { en: 'knowledge_simple_en', ru: 'knowledge_simple_ru' },
  KNOWLEDGE_EXPANDED: { en: 'knowledge_expanded_en', ru: 'knowledge_expanded_ru' },
  KNOWLEDGE_SCORES_REC: { en: 'knowledge_scores_rec_en', ru: 'knowledge_scores_rec_ru' },
  KNOWLEDGE_SCORES_COMP: { en: 'knowledge_scores_comp_en', ru: 'knowledge_scores_comp_ru' },

  // Tips that appear when they are useful
  PROTIP_SETTINGS_SPECAL_DEALS_HEADER: {
    en: 'Special deals and talon are available',
    ru: 'Доступны особые сдачи и особый прикуп',
  },
  PROTIP_SETTINGS_SPECAL_DEALS_LABEL: {
    en: 'Try special deals for a change or for practice. You can find them in the «AI and deals» menu.',
    ru: 'Попробуйте особые сдачи для разнообразия или тренировки. Они находятся в меню «Соперник и расклады».',
  },
  PROTIP_DQ_INTRO_HEADER: { en: 'Play Misère of the Day', ru: 'Сыграйте Мизер Дня' },
  PROTIP_DQ_INTRO_LABEL: {
    en: 'Solve daily misère tasks and earn up to 3 ♡ energy! Playing them is free!',
    ru: 'Решайте мизеры дня и получайте до 3 ♡ энергии! Это бесплатно!',
  },
  PROTIP_DQ_JUST_COMPLETED_INFO_HEADER: { en: 'Interesting task?', ru: 'Интересная задача?' },
  PROTIP_DQ_JUST_COMPLETED_INFO_LABEL: {
    en: 'Tap a task in the list of your completed tasks to open its details, to replay it or to see the solution.',
    ru: 'Тапните по задаче в списке ваших оконченных задач, чтобы увидеть подробности, переиграть её или узнать решение.',
  },
  PROTIP_DQ_RESULT_HEADER: { en: 'Misère of the Day is complete', ru: 'Мизер Дня окончен' },
  PROTIP_DQ_RESULT_LABEL: {
    en: 'You can see your result in the Misère of the day section or by tapping this message.',
    ru: 'Результат можно узнать в разделе Мизер дня или тапом по этому сообщению.',
  },
} satisfies Texts;
