/** The shared controls in their different states. */
import { runInAction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { Fragment, type ReactNode, useEffect, useRef, useState } from 'react';
import { createRoot } from 'react-dom/client';
import { Image, ScrollView, StyleSheet, Text, View } from 'react-native';
import { Card } from '../src/core/model/Card';
import { LanguageTranslations as T } from '../src/modules/locale/LanguageTranslations';
import { BumpyNumberView } from '../src/ui/components/BumpyNumberView';
import { Callout } from '../src/ui/components/Callout';
import { Draggable } from '../src/ui/components/Draggable';
import type { DragMotion } from '../src/ui/components/DragMotion';
import { FloatActionButton } from '../src/ui/components/FloatActionButton';
import { FoldList } from '../src/ui/components/FoldList';
import { type HeaderButton, HeaderGroup } from '../src/ui/components/HeaderGroup';
import { Icon } from '../src/ui/components/Icon';
import { InfoButton } from '../src/ui/components/InfoButton';
import { InlinePicker } from '../src/ui/components/InlinePicker';
import { PulseDotView } from '../src/ui/components/PulseDotView';
import { ScoreLabel } from '../src/ui/components/ScoreLabel';
import { SlideCard } from '../src/ui/components/SlideCard';
import { SlideShowView } from '../src/ui/components/SlideShowView';
import { SuitIcon } from '../src/ui/components/SuitIcon';
import { TermsOfUse } from '../src/ui/components/TermsOfUse';
import { Toast } from '../src/ui/components/Toast';
import { Toggler, type TogglerTheme } from '../src/ui/components/Toggler';
import { UIButton, type UIButtonStyle } from '../src/ui/components/UIButton';
import { WindowContainer } from '../src/ui/components/WindowContainer';
import { DeviceType } from '../src/ui/display/DeviceType';
import { DisplayModel } from '../src/ui/display/DisplayModel';
import { MainBackground } from '../src/ui/display/MainBackground';
import { URI } from '../src/ui/display/URI';
import type { OverlayConfig } from '../src/ui/overlay/OverlayConfig';
import { Colors } from '../src/ui/theme/Colors';
import { Styles } from '../src/ui/theme/Styles';

/**
 * One model for the whole page: the measures and the background both read it.
 */
const display = new DisplayModel();
const noop = () => {};

/**
 * `isLight` changes the background and the colour of the title together, so that the title can be
 * read on either.
 */
const Section = ({ title, children, isLight }: { title: string; children: ReactNode; isLight?: boolean }) => (
  <View style={[styles.section, isLight && styles.light]}>
    <Text
      role="heading"
      style={[Styles.fonts_regular.font_12, { color: isLight ? Colors.secondary : Colors.onDark }]}
    >
      {title}
    </Text>
    {children}
  </View>
);

const Row = ({ children }: { children: ReactNode }) => <View style={styles.row}>{children}</View>;

/**
 * The locale is observable state, so the components that read their texts inside an observer
 * follow the change without a reload.
 */
const setLanguage = (locale: 'en' | 'ru') =>
  runInAction(() => {
    T.locale = locale;
  });

/**
 * The page shows this twice, in both themes. The selected side comes from the global locale and
 * font size and not from local state, so a tap in one copy moves the other too.
 */
const Switches = observer(({ theme }: { theme: TogglerTheme }) => (
  <Row>
    <View style={styles.toggler}>
      <Toggler
        theme={theme}
        selectedIndex={T.locale === 'ru' ? 0 : 1}
        items={[
          { label: T.STARTUP_TAB_RU, onPress: () => setLanguage('ru') },
          { label: T.STARTUP_TAB_EN, onPress: () => setLanguage('en') },
        ]}
      />
    </View>
    <View style={styles.toggler}>
      <Toggler
        theme={theme}
        selectedIndex={Styles.isBigger ? 1 : 0}
        items={[
          { label: 'A', onPress: () => Styles.toggleFontSize(false) },
          { label: 'A+', onPress: () => Styles.toggleFontSize(true) },
        ]}
      />
    </View>
  </Row>
));

/**
 * An observer, so the numbers follow the display when it changes. The diagonal is rounded to one
 * decimal, 6.06 to 6.1, and the last number is the height of the keyboard.
 */
const Measures = observer(() => (
  <Text style={[Styles.fonts.font_12, { color: Colors.onDark }]}>
    {`${display.screenWidth} × ${display.screenHeight}, ${DeviceType.toString(DisplayModel.deviceType)}, ` +
      `${DisplayModel.diagonalInches.toFixed(1)}″, ${display.keyboardHeight}`}
  </Text>
));

/**
 * The base for the two buttons below, which take over its colour and its empty callback and
 * replace the icon.
 */
const back: HeaderButton = {
  icon: { family: 'IONICONS', name: 'md-chevron-back' },
  color: Colors.onDark,
  callback: noop,
};
const stats: HeaderButton = { ...back, icon: { family: 'IONICONS', name: 'md-stats-chart-sharp' } };
/**
 * Disabled, to show that state next to an enabled button.
 */
const chat: HeaderButton = { ...back, icon: { family: 'ENTYPO', name: 'chat' }, isEnabled: false };

/**
 * Four cases for the layout of the title: one button on the left only, a second line with one
 * button against two, a long text squeezed between buttons, and no buttons at all. The texts are
 * read inside the component so that they change with the language.
 */
const Headers = observer(() => {
  const title = { text: T.SETTINGS_SECTION_ROOT, color: Colors.onDark };
  const long = { text: T.ALERT_SETTINGS_DEFAULTS_IN_PROGRESS_TEXT, color: Colors.onDark };
  const second = { text: `♠ 6  ♣ 7  ♦ 8  ♥ 9`, color: Colors.hairline };
  return (
    <View style={styles.headers}>
      <HeaderGroup title={title} left={[back]} backgroundStyle={styles.bar} />
      <HeaderGroup
        title={title}
        titleSecondary={second}
        left={[back]}
        right={[stats, chat]}
        backgroundStyle={styles.bar}
      />
      <HeaderGroup title={long} left={[back]} right={[stats]} backgroundStyle={styles.bar} />
      <HeaderGroup title={title} titleSecondary={second} backgroundStyle={styles.bar} />
    </View>
  );
});

/**
 * The type rejects a misspelt style, but a new style has to be added here by hand to appear on the
 * page.
 */
const buttonStyles: UIButtonStyle[] = ['DARK', 'LIGHT', 'ORANGE', 'PLAIN', 'DANGER'];

/**
 * All the enabled buttons raise the same counter, whose test ID lets a test see whether a press
 * came through. The second row is disabled and has no handler. The button marked "once" should add
 * to the number a single time.
 */
const Buttons = observer(() => {
  const [count, setCount] = useState(0);
  return (
    <>
      <Row>
        {buttonStyles.map((style) => (
          <UIButton key={style} style={style} title={T.BUTTON_CONTINUE} onPress={() => setCount(count + 1)} />
        ))}
      </Row>
      <Row>
        {buttonStyles.map((style) => (
          <UIButton key={style} style={style} title={T.BUTTON_CONTINUE} isEnabled={false} />
        ))}
      </Row>
      <Row>
        <UIButton style="DARK" title="once" isSingleUse onPress={() => setCount(count + 1)} />
        <Text testID="count" style={[Styles.fonts.font_14, { color: Colors.text }]}>
          {count}
        </Text>
        <InfoButton onInfo={() => setCount(count + 1)} />
      </Row>
    </>
  );
});

/**
 * Covers the button with and without a label, disabled, transparent, and with the label on either
 * side.
 */
const FloatButtons = observer(() => (
  <>
    <Row>
      <FloatActionButton icon="md-refresh" label={T.BUTTON_REPLAY} />
      <FloatActionButton icon="md-document-sharp" label={T.BUTTON_LOG} color={Colors.secondary} />
      <FloatActionButton icon="md-arrow-forward" label={T.BUTTON_NEXT_ROUND} isEnabled={false} />
    </Row>
    <Row>
      <FloatActionButton icon="md-close-outline" color={Colors.danger} />
      <FloatActionButton icon="md-checkmark-sharp" />
      <FloatActionButton icon="md-create-sharp" isTransparent />
      <FloatActionButton icon="md-create-sharp" isTransparent isEnabled={false} />
    </Row>
    <FloatActionButton icon="md-refresh" label={T.BUTTON_REPLAY} labelPosition="LEFT" />
    <FloatActionButton icon="md-arrow-forward" label={T.BUTTON_NEXT_ROUND} labelPosition="RIGHT" />
  </>
));

/**
 * One bubble for each side of the table. Only West changes: its number and suit follow the
 * counter, while the others show fixed texts of different lengths.
 */
const Callouts = observer(() => {
  // The suit is the remainder by four: 6 shows suit 2, 7 shows suit 3, and 8 begins again with
  // suit 0. The button has no debounce, so quick taps all count.
  const [bid, setBid] = useState(6);
  return (
    <>
      <Row>
        <Callout side="West" text={`${bid}`} icon={<SuitIcon suit={bid % 4} size={22} />} is_visible />
        <Callout side="North" text={T.CONTRACT_PASS_CALLOUT} is_visible />
        <Callout side="East" text={T.BUTTON_HALFWHIST} is_visible />
        <Callout side="South" text={T.HINT_COMMENT_MISERE} is_visible />
      </Row>
      <Row>
        <UIButton style="LIGHT" title="+1" debounceTime={0} onPress={() => setBid(bid + 1)} />
      </Row>
    </>
  );
});

/**
 * The labels go through the cases that differ in width or sign: a score with a loss, a long
 * negative score, zeros, no values at all, the small size, and a change without a score. The suits
 * appear as icons and as plain characters, so that the two can be compared.
 */
const Scores = () => (
  <>
    <Row>
      <ScoreLabel isDark score={124} delta={-3} />
      <ScoreLabel isDark score={-12345} delta={12} />
      <ScoreLabel isDark score={0} delta={0} />
      <ScoreLabel isDark />
      <ScoreLabel isDark isSmall score={124} delta={-3} />
      <ScoreLabel isDark showMode="DELTA" delta={7} />
    </Row>
    <Row>
      {[0, 1, 2, 3].map((suit) => (
        <SuitIcon key={suit} suit={suit} size={24} />
      ))}
      <Text style={[Styles.fonts_regular.font_18, { color: Colors.onDark }]}>♠ ♣ ♦ ♥</Text>
      <PulseDotView size={10} color="#80CBC4" />
      <Icon config={{ family: 'IONICONS', name: 'md-close-sharp' }} />
      <Icon config={{ family: 'MATERIALCOMMUNITYICONS', name: 'cards-playing-outline' }} />
    </Row>
  </>
);

/**
 * One counter drives both the number and the sliding card, so each press sets off the two
 * together.
 */
const Moving = observer(() => {
  const [count, setCount] = useState(3);
  // Starts at 3, which gives `Odd`; 4 gives `Even`. Below zero the remainder of an odd number is
  // −1, which still counts as true, so −1 gives `Odd` as well.
  const Content = count % 2 ? Odd : Even;
  return (
    <>
      <Row>
        <SlideShowView>
          <Icon config={{ family: 'IONICONS', name: 'heart' }} />
          <Icon config={{ family: 'IONICONS', name: 'star' }} />
          <Icon config={{ family: 'IONICONS', name: 'bulb' }} />
        </SlideShowView>
        <BumpyNumberView linkedValue={count}>
          <Text style={[Styles.fonts.font_24, { color: Colors.onDark }]}>{count}</Text>
        </BumpyNumberView>
        <UIButton style="LIGHT" title="+1" debounceTime={0} onPress={() => setCount(count + 1)} />
        <UIButton style="LIGHT" title="−1" debounceTime={0} onPress={() => setCount(count - 1)} />
      </Row>
      <View style={styles.slide}>
        <SlideCard isAnimated isFromBottom view={<Content />} />
      </View>
    </>
  );
});

/**
 * Two component types and not one with a property, so that each step of the counter gives
 * `SlideCard` a view of another type.
 */
const Odd = () => <Text style={[Styles.fonts_regular.font_14, { color: Colors.onDark }]}>♠ ♣</Text>;
const Even = () => <Text style={[Styles.fonts_regular.font_14, { color: Colors.onDark }]}>♦ ♥</Text>;

const Lists = observer(() => {
  const [choice, setChoice] = useState('ASCENDING');
  // Stands in for the app's overlay layer: the picker hands over its configuration, and the page
  // draws the content right below the picker. `undefined` means that nothing is open, and
  // dismissing sets it back to that.
  const [overlay, setOverlay] = useState<OverlayConfig>();
  // Built at each render so that the labels follow the language; the values stay the same, so the
  // choice survives a switch.
  const options = [
    { value: 'ASCENDING', label: T.PICKER_OPTION_ASCENDING },
    { value: 'DESCENDING', label: T.PICKER_OPTION_DESCENDING },
    { value: 'NONE', label: T.PICKER_OPTION_NONE },
  ];
  return (
    <>
      <FoldList header={T.SETTINGS_CARDSORTING_LABEL}>
        <Text style={[Styles.fonts.font_14, styles.text]}>{T.SETTINGS_CARDSORTING_INFO_TEXT}</Text>
      </FoldList>
      <InlinePicker
        title={T.SETTINGS_CARDSORTING_LABEL}
        options={options}
        selectedItem={choice}
        selectItem={setChoice}
        showOverlay={setOverlay}
        dismissOverlay={() => setOverlay(undefined)}
      />
      {overlay?.content}
      <TermsOfUse />
    </>
  );
});

/**
 * Shows a short window with two buttons and a long one with a single button, each in a box of
 * fixed height.
 */
const Windows = observer(() => {
  // Serves as the key of the fragment. A new number makes React throw both windows away and mount
  // new ones, so they can be used again after a button was pressed.
  const [turn, setTurn] = useState(0);
  // Repeats the text with empty lines between: 12 copies have 11 gaps, which makes a window with
  // far more text than the first. The key is needed because the element is passed inside an array.
  const text = (lines: number) => (
    <Text key="text" style={[Styles.fonts.font_14, styles.text]}>
      {Array(lines).fill(T.ALERT_SETTINGS_DEFAULTS_TEXT).join('\n\n')}
    </Text>
  );
  const reset = () => setTurn(turn + 1);
  return (
    <Fragment key={turn}>
      <View style={styles.windows}>
        <WindowContainer
          title={T.ALERT_SETTINGS_DEFAULTS_HEADER}
          content={[text(1)]}
          buttonData={[
            { label: T.BUTTON_CANCEL, callback: reset },
            { label: T.BUTTON_CONTINUE, callback: reset, isAction: true },
          ]}
        />
      </View>
      <View style={styles.windows}>
        <WindowContainer content={[text(12)]} buttonData={[{ label: T.BUTTON_CLOSE, callback: reset }]} />
      </View>
    </Fragment>
  );
});

/**
 * A plain variable and not state, since counting in state would itself cause renders. It is never
 * set back, unlike the count of frames.
 */
let renders = 0;
/**
 * Counts in the body of the component, so each render of any card adds one. If the number stands
 * still during a drag, the drag moves the cards without rendering them.
 */
const CardView = ({ card }: { card: number }) => {
  renders++;
  // The name of the picture joins suit and face: suit 2 with face 7 gives "default_27".
  return <Image style={styles.card} source={URI.get(`default_${Card.suit(card)}${Card.face(card)}`)} />;
};

/**
 * Three faces from each suit: enough cards to overlap on the table, few enough to drag one by one.
 */
const HAND = Card.CARDS.filter((card) => [3, 6, 7].includes(Card.face(card)));

/**
 * Twelve cards and a drawer to drag. Shows the frames per second, and how often a card was rendered so far.
 */
const Dragging = () => {
  // React gives this span no children, so it does not overwrite the text that the timer writes
  // into it. The span for the log works the same way.
  const rate = useRef<HTMLSpanElement>(null);
  // The handle through which the two buttons move the drawer, without any state for open or
  // closed.
  const drawer = useRef<DragMotion>(null);
  const log = useRef<HTMLSpanElement>(null);
  // Writes to the page without React, which would add to the number of renders.
  const tell = (text: string) => {
    // The element is missing before mounting and after unmounting, and then the message is
    // dropped.
    if (log.current) log.current.textContent = text;
  };
  // With no dependencies it runs once after mounting, so there is one frame loop and one timer for
  // the life of the component.
  useEffect(() => {
    let frames = 0;
    // Each frame asks for the next one and stores its id, so `id` is always the request still
    // pending, which is the one that the cleanup must cancel.
    let id = requestAnimationFrame(function count() {
      frames++;
      id = requestAnimationFrame(count);
    });
    // Fires once a second, so the frames counted since the last tick are the rate: 60 frames read
    // "60 fps". A late tick gives a slightly higher number.
    const timer = setInterval(() => {
      if (rate.current) rate.current.textContent = `${frames} fps, ${renders} renders`;
      // Without this the number would be the total since mounting and not the rate.
      frames = 0;
    }, 1000);
    // Both have to end here, as each of them goes on by itself after the component is gone.
    return () => {
      cancelAnimationFrame(id);
      clearInterval(timer);
    };
  }, []);
  // The drawer comes after the cards, so it lies above them. It starts at x −200, and as it is 200
  // wide it is wholly out of sight to the left, cut off by the hidden overflow of the table. At
  // its target, x 0, it covers the left side over the full height of 340.
  return (
    <View style={styles.table}>
      {HAND.map((card, index) => {
        // Each card starts 22 further right than the one before: the first at x 8, the third at
        // 52, the twelfth at 250. Cards are 78 wide, so they overlap and show a strip of 22. The
        // name also begins each line of the log, which tells which card was moved.
        const name = Card.toString(card);
        return (
          <Draggable
            key={card}
            label={name}
            style={styles.onTable}
            startPoint={{ x: 8 + index * 22, y: 180 }}
            targetPoint={{ x: 120, y: 30 }}
            onTap={() => tell(`${name} tap`)}
            onDoubleTap={() => tell(`${name} double tap`)}
            onDrop={({ x, y }) => tell(`${name} dropped at ${Math.round(x)}, ${Math.round(y)}`)}
          >
            <CardView card={card} />
          </Draggable>
        );
      })}
      <Draggable
        ref={drawer}
        isDrawer
        style={[styles.onTable, styles.drawer]}
        startPoint={{ x: -200, y: 0 }}
        targetPoint={{ x: 0, y: 0 }}
      >
        <UIButton style="PLAIN" title="close" onPress={() => drawer.current?.snapToStart()} />
      </Draggable>
      <View style={styles.log}>
        <UIButton style="LIGHT" title="drawer" onPress={() => drawer.current?.snapToTarget()} />
        <Text style={[Styles.fonts_regular.font_12, { color: Colors.onDark }]}>
          <span ref={rate} /> <span ref={log} data-testid="log" />
        </Text>
      </View>
    </View>
  );
};

/**
 * The text of the toast is read here and not in a child, so the page has to be an observer itself
 * to follow the language.
 */
const Page = observer(() => (
  <View style={styles.page}>
    <ScrollView>
      <Headers />
      <Section title="Toggler">
        <Switches theme="LIGHT" />
        <Measures />
      </Section>
      <Section title="Toggler, dark" isLight>
        <Switches theme="DARK" />
      </Section>
      <Section title="UIButton, InfoButton" isLight>
        <Buttons />
      </Section>
      <Section title="FloatActionButton">
        <FloatButtons />
      </Section>
      <Section title="Draggable">
        <Dragging />
      </Section>
      <Section title="Callout">
        <Callouts />
      </Section>
      <Section title="Toast">
        <Toast content={{ type: 'CText', text: T.SETTINGS_CARDSORTING_INFO_TEXT }} />
      </Section>
      <Section title="ScoreLabel, SuitIcon, PulseDotView, Icon">
        <Scores />
      </Section>
      <Section title="SlideShowView, BumpyNumberView, SlideCard">
        <Moving />
      </Section>
      <Section title="FoldList, InlinePicker, OverlayPickerView, TermsOfUse" isLight>
        <Lists />
      </Section>
      <Section title="MainBackground">
        <View style={styles.backgrounds}>
          <View style={styles.background}>{display.mainBackground}</View>
          <View style={styles.background}>
            <MainBackground source="backBlue" />
          </View>
        </View>
      </Section>
      <Section title="WindowContainer">
        <Windows />
      </Section>
    </ScrollView>
  </View>
));

/**
 * Stands below the components that use it, which works because they read it only while rendering.
 * The sizes of the table, the drawer and the cards belong with the start and target points in
 * `Dragging`: a wider drawer, for one, needs a start further to the left.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#3b6a5c' },
  headers: { gap: 4 },
  bar: { backgroundColor: Colors.text },
  section: { padding: 16, gap: 12 },
  light: { backgroundColor: 'white' },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  toggler: { width: 160 },
  text: { color: Colors.text, paddingVertical: 8 },
  windows: { height: 400, alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.backdrop },
  backgrounds: { height: 240, flexDirection: 'row', gap: 12 },
  background: { flex: 1 },
  slide: { height: 40, overflow: 'hidden' },
  table: { height: 340, overflow: 'hidden', backgroundColor: 'rgba(0,0,0,0.15)' },
  onTable: { position: 'absolute', top: 0, left: 0 },
  card: { width: 78, height: 114 },
  drawer: { width: 200, height: 340, padding: 12, backgroundColor: 'white' },
  log: { position: 'absolute', bottom: 0, left: 8, flexDirection: 'row', alignItems: 'center', gap: 12 },
});

// Has to stay last, since rendering uses the styles and constants above. The page must have an
// element with the id "root".
createRoot(document.getElementById('root')!).render(<Page />);
